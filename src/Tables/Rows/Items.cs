namespace OrvTable;

// Anything that a bag can hold, currencies included.
public class Tab_Item : ITableSerializable
{
    public int Id;
    public string Name = "";
    public int ItemType; // see ItemHelper
    public string Desc = "";
    public int Color;
    public string Icon = "";
    public bool DeleteItem;
    public string MappingSheet = "";
    public int MappingId; // row that the item stands for, in the table that its type tells
    public bool CanPile; // one record with a count, instead of one each
    public int PileMaxCount, MaxCount, Sort, ItemLevelShow;
    public int ItemTag; // species whose sign it wears
    public int CanIssuedToBag;
}

// What using an item gives.
public class Tab_ItemUseValue : ITableSerializable
{
    public int Id;
    public string UseType = "";
    public int UseValue, ItemId;
}

// A tab of the bag.
public class Tab_Knapsack : ITableSerializable
{
    public int Id;
    public string PageName = "";
    public List<int> ShowType = [], ShowItem = [];
}

// A chest that opens some time after it was started.
public class Tab_Chest : ITableSerializable
{
    public int Id, TypeId, BoxId;
    public int CdTime; // seconds
}

// Where a unit or an item comes from.
public class Tab_Source : ITableSerializable
{
    public string Id = "", Name = "", Desc = "", Icon = "";
    public string SourceLink = ""; // words of a Tab_Config field: "chat_url" is ChatUrl
    public int IsOpen;
}

// Advice after a lost battle.
public class Tab_ImproveWays : ITableSerializable
{
    public int Id;
    public string ImproveWays = "";
    public int Priority;
    public string NameDec = "", Icon = "";
}

// A player's level and its reward.
public class Tab_PlayerLevel : ITableSerializable
{
    public int LevelId;
    public string PlayerExp = ""; // [[1100005, total experience]]
    public string Reward = ""; // [[item,count],…]
    public string AttributeReward = ""; // [[item,count],…]
    public string RewardTip = ""; // item of the reward that a tip explains
}

// Goods of the shop.
public class Tab_Shop : ITableSerializable
{
    public int Id;
    public string Name = "", Desc = "";
    public int GoodStype;
    public string Icon = "";
    public int MoneyType;
    public string Consume = "";
    public int BuyLimit, RefreshType;
    public string Items = ""; // [[item,count],…]
    public string AddFirst = "";
    public int IsSell;
    public string StoreId = "";
}

// Goods of an exchange shop.
public class Tab_ExchangeShop : ITableSerializable
{
    public int Id, ShopId, ItemId, ItemNum, Times, MoneyID, MoneyNum, Sort;
}

// An exchange shop.
public class Tab_ExchangeShopBase : ITableSerializable
{
    public int ShopId;
    public string NameKey = "";
    public List<string> ShopWelcome = [];
    public int RefreshType, RefreshParam, Sort;
    public List<string> ShowMoneyId = [];
}

// A price in money; everything that money buys names one.
public class Tab_Payment : ITableSerializable
{
    public string Id = "";
    public int Cny;
    public float Usd;
    public string StoreId = "", SecondStoreId = "", WebStoreId = "";
    public int TriggerFirstPurchase;

    public string ProductId(bool onWeb) => onWeb ? WebStoreId : StoreId;
}

// A day's reward for the first purchase.
public class Tab_FirstPurchase : ITableSerializable
{
    public int Id;
    public string Show = "", Description = "";
    public string Reward = ""; // [[item,count],…]
}

// Currency that the shop sells.
public class Tab_Charge : ITableSerializable
{
    public string Id = "";
    public int ChargeTpye, BuyTpye;
    public string Price = "";
    public string Payment = ""; // Tab_Payment
    public int Sort;
    public string ExtraDesc = "";
    public string Reward = ""; // [[item,count],…]
    public string ExtraReward = "", Name = "", Show = "";
    public string ActivityExtraReward = ""; // [[item,count],…]
    public string ActivityExtraDesc = "";
    public int Vip;
}

// A package that the shop sells.
public class Tab_Deal : ITableSerializable
{
    public string Id = "";
    public int DealTpye, Reset, Duration, PurchaseLimit, BuyTpye;
    public string Price = "";
    public string Payment = ""; // Tab_Payment
    public float Discount;
    public string Reward = ""; // [[item,count],…]
    public int Sort;
    public string DealName = "", DealDesc = "", DealShow = "";
    public bool IsHide;
    public int ShowTpye;
    public string DealBgShow = "", LabelShow = "";
}

// A daily package.
public class Tab_DailyRechargeBag : ITableSerializable
{
    public int Id;
    public string Remark = "";
    public int DailyRechargeTpye;
    public string Reward = ""; // [[item,count],…]
    public int Reset;
    public string DailyRechargeName = "";
    public string Payment = ""; // Tab_Payment
    public string DealId = ""; // Tab_Deal
}

// A row of packages that open one after the other.
public class Tab_RoundRechargeGroup : ITableSerializable
{
    public int Id, DealTpye, Reset;
    public string StartTime = "";
    public int Duration, PurchaseLimit;
    public string IncludeRoundRecharge = ""; // [a,b],[c]
    public int Sort;
    public string DealName = "", DealShow = "", DealBgShow = "";
    public int LimitShow;
    public string MappingSheet = "";
    public int MappingId;
    public string DealShowParam = "";
}

// A page of the special offers.
public class Tab_SalesTab : ITableSerializable
{
    public string Name = "";
    public int Sort;
}

// A privilege that the shop sells.
public class Tab_PrivilegePay : ITableSerializable
{
    public string ID = "";
    public int LoopType;
    public string Payment = ""; // Tab_Payment
}

// A march pass: the privileges that it holds and for how long.
public class Tab_Vip : ITableSerializable
{
    public int Id;
    public List<int> VipParam = [];
    public int Duration;
}

// A privilege and its value.
public class Tab_VipParam : ITableSerializable
{
    public int Id;
    public string Privilege = "";
    public string Value = ""; // a number, or [[first stage, Tab_AttributeBuff],…]
}
