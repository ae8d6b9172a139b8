using System.Globalization;
using OrvEngine;

namespace OrvGame;

/// <summary>No web store is reached: our own server keeps accounts and orders, and the practice purse pays.</summary>
public sealed class PracticeWebStore : IWebStore
{
    const string TokenKey = "web.store.token.";

    // From its creation until its payment page has closed.
    OrderState? mOpenOrder;

    public bool IsSandbox { get; set; }

    public string Token { get; set; } = "";

    static SaveFile Save => GameHost.Current.Save;

    // Accounts belong to a player of the game.
    static string SaveKey => TokenKey + Global.UserId;

    /// <summary>The player is deleted, and with him his accounts of the store.</summary>
    public static void Forget(string userId) => Save.Delete(TokenKey + userId);

    // Its one page is written in the language of the game.
    public string PrivacyAddress(string languagePath) =>
        $"{TableManager.GetConfig().PrivatePolicy}?path={languagePath}privacypolicy";

    public void SaveToken() => Save.Set(SaveKey, Token);

    public void DeleteSavedToken() => Save.Delete(SaveKey);

    public void SignInWithSavedToken(Action<string> signedIn, Action<WebStoreError?> failed)
    {
        Token = Save.Get(SaveKey, "");
        if (Token == "") failed(null);
        else ValidateToken(Token, () => signedIn(Token), _ => RefreshToken(signedIn, failed));
    }

    public void SignIn(string name, string password, Action<string> signedIn, Action<WebStoreError?> failed) =>
        Ask(new WebSignIn(name, password), reply => signedIn(Token = reply.Token), failed);

    public void SignIn(WebIdentity identity, Action<string> signedIn, Action<WebStoreError?> failed)
    {
        if (identity == WebIdentity.Device)
        {
            Enter();
            return;
        }
        var agreed = false;
        new PracticePage(I18N.T("web_store_network", "num", (int)identity), I18N.T("web_store_network_text"))
        {
            Buttons = [new(I18N.T("web_store_sign_in"), () => agreed = true), new(I18N.T("store_cancel"), () => { })],
            Closed = () =>
            {
                if (agreed) Enter();
                else failed(new(I18N.T("store_cancel")));
            },
        }.Show();

        void Enter() => Ask(new WebSignInAs(identity), reply => signedIn(reply.Token), failed);
    }

    // No mail is ever sent, so the address goes no further than this.
    public void SignUp(string name, string password, string email, Action done, Action<WebStoreError> failed) =>
        Ask(new WebSignUp(name, password), _ => done(), failed);

    public void ValidateToken(string token, Action valid, Action<WebStoreError> failed) => GetUserId(token, _ => valid(), failed);

    public void RefreshToken(Action<string> refreshed, Action<WebStoreError> failed) => Ask(new RenewWebToken(Token), reply =>
    {
        Token = reply.Token;
        if (Save.Has(SaveKey)) SaveToken();
        refreshed(Token);
    }, failed);

    public void GetUserId(string token, Action<string> got, Action<WebStoreError> failed) =>
        Ask(new CheckWebToken(token), user => got(user.Id), failed);

    public void GetCatalog(Action<IReadOnlyList<StoreProduct>> got, Action<WebStoreError> failed) =>
        Ask(new ListProducts(StoreKind.Web), list => got([.. list.Products.Select(Describe)]), failed);

    // Our server knows the player by the session, and needs none of the parameters.
    public void CreateOrder(string sku, IReadOnlyDictionary<string, object> parameters, Action<int> created,
        Action<WebStoreError> failed) => Ask(new OpenWebOrder(Token, sku), order => created((mOpenOrder = order).Id), failed);

    public void OpenPaymentPage(int order) =>
        PracticeCheckout.Show(mOpenOrder!, IsSandbox ? "web_store_sandbox" : "web_store_title", _ => mOpenOrder = null);

    // An order whose page has closed can never be paid any more.
    public void CheckOrderStatus(int order, Action<string> got, Action<WebStoreError> failed)
    {
        if (mOpenOrder?.Id == order) got("new");
        else Ask(new ShowOrder(order), state => got(state.Receipt != "" ? "paid" : "canceled"), failed);
    }

    public void GetInventory(Action<IReadOnlyList<InventoryItem>> got, Action<WebStoreError> failed) =>
        Ask(new ListWebInventory(Token), list => got(
        [
            .. list.Orders.CountBy(order => order.Product).Select(units => new InventoryItem(units.Key, units.Value)),
        ]), failed);

    public void Consume(string sku, Action<WebStoreError> failed) => Ask(new ConsumeWebUnit(Token, sku), _ => { }, failed);

    static StoreProduct Describe(ListedProduct product)
    {
        var amount = PracticeCheckout.Amount(product.Cents);
        var text = PracticeCheckout.Currency + amount.ToString(CultureInfo.InvariantCulture);
        return new(product.Id, text, PracticeCheckout.Currency, amount);
    }

    static void Ask<TReply>(IPracticeRequest<TReply> request, Action<TReply> onReply, Action<WebStoreError> failed)
        where TReply : class => PracticeService.Instance.Ask(request, onReply,
        why => failed(new(I18N.T(why)) { IsUnfinishedPurchase = why == StoreRefusals.Unfinished }));
}
