namespace OrvTable;

// A daily or weekly task.
public class Tab_Task : ITableSerializable
{
    public string Id = "", Remark = "";
    public int TaskType, IsReset, IsVisable;
    public string ConditionType = "", ConditionSubtype = "", ConditionParameter = "";
    public int ConditionTargets, IntegralReward;
    public string TaskName = "";
    public int Sort;
    public string AdvanceView = "", AdvanceViewParm = "", Prev = "", Next = "";
    public int IsInheritCounter;
    public string Reward = ""; // [[item,count],…]
}

// A box for points earned with tasks.
public class Tab_TaskPoint : ITableSerializable
{
    public string Id = "";
    public int RewardType, IsReset, Condition;
    public string Reward = ""; // [[item,count],…]
    public int Sort;
    public string OpenCondition = ""; // [[kind of condition,value],…]
    public string RewardBoxIcon = "";
    public List<string> ConditionExplain = [];
}

// A day of the sign-in calendar.
public class Tab_ActivitySign : ITableSerializable
{
    public int Id;
    public string Reward = ""; // [[item,count],…]
    public int IsGrandPrize;
}

// A task of the seven-day targets.
public class Tab_ActivitySevenTargetTask : ITableSerializable
{
    public string Id = "", Remark = "";
    public int UnlockDays, IsVisable;
    public string ConditionType = "", ConditionSubtype = "", ConditionParameter = "";
    public int ConditionTargets, IntegralReward;
    public string Reward = ""; // [[item,count],…]
    public string TaskName = "";
    public int Sort;
    public string AdvanceView = "", AdvanceViewParm = "";
}

// A box of the seven-day targets.
public class Tab_ActivitySevenTargetTaskPoint : ITableSerializable
{
    public string Id = "";
    public int Condition;
    public string Reward = ""; // [[item,count],…]
    public int Sort;
}

// A task of the second set of seven-day targets.
public class Tab_ActivitySevenTargetTaskNew : ITableSerializable
{
    public string Id = "", Remark = "";
    public int UnlockDays, UnlockDaysClient, IsVisable;
    public string ConditionType = "", ConditionSubtype = "", ConditionParameter = "";
    public int ConditionTargets, IntegralReward;
    public string Reward = ""; // [[item,count],…]
    public string TaskName = "";
    public int Sort;
    public string AdvanceView = "", AdvanceViewParm = "";
}

// A box of the second set of seven-day targets.
public class Tab_ActivitySevenTargetTaskPointNew : ITableSerializable
{
    public string Id = "";
    public int Condition, RewardIcon;
    public string Reward = ""; // [[item,count],…]
    public int Sort;
}

// What belongs to an activity.
public class Tab_ActivityRule : ITableSerializable
{
    public string ActivityId = "";
    public List<string> ActivityTask = [];
    public int ActivityTaskPoint, ActivityRankMaxReward;
    public string OpenReward = "";
}

// A task of an activity.
public class Tab_ActivityTask : ITableSerializable
{
    public string Id = "", Remark = "";
    public int TaskType, IsReset, IsVisable;
    public string ConditionType = "", ConditionSubtype = "", ConditionParameter = "";
    public int ConditionTargets, IntegralReward;
    public string TaskName = "";
    public int Sort;
    public string AdvanceView = "", AdvanceViewParm = "", Prev = "", Next = "";
    public int IsInheritCounter;
    public string Reward = ""; // [[item,count],…]
}

// A recruiting pool.
public class Tab_Lottery : ITableSerializable
{
    public int Id;
    public string PoolName = "";
    public int LotteryType, FirstReward;
    public string Reward = ""; // [[item,count],…]
    public string Price = ""; // [[item,count],…]
    public string ItemConsume = ""; // [[item,count],…]
    public string PoolDesc = "";
    public string PoolProbabilityDesc = ""; // [a,b],[c]
    public string LeastReward = ""; // [[misses,colour]]
    public string LotteryPoint = "", LotteryEffect = "";
}

// A box for recruiting points.
public class Tab_LotteryPoint : ITableSerializable
{
    public int Id;
    public string LotteryPoint = ""; // [[item,count],…]
    public string Reward = ""; // [[item,count],…]
    public int Sort;
}

// A card draw between battles: 1001 and up for newcomers, one row a draw, then the tiers from 2001.
public class Tab_SoldierDrawCard : ITableSerializable
{
    public int CardId;
    public string Remarks = "";
    public int BoxId;
    public string Price = ""; // [[item,count],…]
    public int Level;
    public string Lucky = ""; // [[item,count],…]
    public string LuckyCrit = ""; // [[how many times of that,share],…]
    public string ProbablyShow = ""; // [[colour,share],…]
    public int LuckyType;
}

// The pick that a full fortune bar pays with.
public class Tab_LuckyBonus : ITableSerializable
{
    public int Id;
    public string LuckyMax = ""; // [[0,limit,count from which row 2006 holds]]
    public string BoxId = "";
    public string Price = ""; // [[item,factor,first pick that it holds for],…]
    public string ColorPrice = ""; // a pair for each colour, whose second number is its price
}

// What the wheel holds; weights go with the items.
public class Tab_LuckyWheel : ITableSerializable
{
    public int Id;
    public string ItemList = ""; // [[item,count],…]
    public List<int> FirstWeight = [], AdWeight = [];
}

// A pool of the limited hero draw.
public class Tab_ActivityLottery : ITableSerializable
{
    public int Id, FirstReward;
    public string Reward = "", LeastReward = "", PointReward = "";
    public int ModelShow;
    public string RewardShow = ""; // [[item,count],…]
}

// A limited hero draw: prices and pools.
public class Tab_ActivityLotteryGroup : ITableSerializable
{
    public int Id, ContinuityTimes;
    public string ItemConsume = "", ContinuityItemConsume = "";
    public string Price = ""; // [[item,count],…]
    public string ContinuityBuyCount = ""; // [[item,count],…]
    public string ContinuityPrice = ""; // [[item,count],…]
    public float DiscountShow;
    public string RewardPoint = "", ContinuityRewardPoint = "", PoolName = "", PoolDesc = "", PoolProbabilityDesc = "";
    public string LotteryPoint = ""; // [[box,points],…]
    public List<int> IncludeLottery = []; // Tab_ActivityLottery
    public int UnlockLevel;
}

// A square of the dice board.
public class Tab_ActivityDice : ITableSerializable
{
    public int Id, PlaceType;
    public string EventStay = "";
    public string EventParam = ""; // a|b|c
    public int EventStayMaxTimes;
    public string ItemReward = ""; // [[item,count],…]
    public string EventPass = "", EventParamPass = "", ItemRewardPass = "";
    public int Weight, WeightUp;
    public string EventShow = "", BaseReward = "", EventEffectShow = "";
}

// Reward for a lap of the dice board.
public class Tab_ActivityDiceRoundReward : ITableSerializable
{
    public int Round;
    public List<string> RoundRange = [];
    public string Reward = ""; // [[item,count],…]
    public string AddReward = ""; // [[item,count],…]
}

// A field of the wheel on the dice board.
public class Tab_ActivityDiceRouletteReward : ITableSerializable
{
    public int Id;
    public string RouletteType = "";
    public string ItemReward = ""; // [[item,count],…]
    public int Weight, WeightUp, ShowOrder;
}

// Price of the n-th bought throw.
public class Tab_ActivityDiceBuyDice : ITableSerializable
{
    public int Id;
    public string Price = ""; // [[item,count],…]
}

// Reward for places on the dice board's list.
public class Tab_ActivityDiceRankReward : ITableSerializable
{
    public int Id;
    public List<int> RankRange = [];
    public string Reward = ""; // [[item,count],…]
}

// Reward for places in the beginners' event.
public class Tab_BeginnerEventRankReward : ITableSerializable
{
    public int Id, RewardGroup;
    public List<string> RankRange = [];
    public string Reward = "";
}
