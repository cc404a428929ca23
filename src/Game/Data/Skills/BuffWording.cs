/*
 * Maps each kind of buff to the Chinese templates that describe it. BuffInfo looks its entry up
 * through Of and has TextTemplate fill the gaps in braces, taking each one's text from
 * BuffInfo.Gaps.Fill. A gap name that Fill doesn't list throws when the text is built, not when
 * this table is, so a new gap needs a case there first. Sentence is filled for the star, colour
 * and attack that the caller passes, while the other three are filled in white with an attack of
 * 0, so {shareOfAttack} tells something only in Sentence.
 */
using static Lampshore.Game.BuffType;

namespace Lampshore.Game;

/// <summary>The words for one kind of buff.</summary>
/// <param name="Sentence">All that it does; it follows the targets.</param>
/// <param name="Brief">The same in short.</param>
/// <param name="Label">What floats over a unit when it lands.</param>
/// <param name="AtLevel">Its amount, in a list of levels.</param>
sealed record BuffWording(string Sentence, string Brief = "", string Label = "", string AtLevel = "")
{
    /// <summary>
    /// Stands in for kinds without an entry. All four texts are empty, so the callers need no null
    /// check: the full sentence shrinks to its targets, and the label to nothing.
    /// </summary>
    static readonly BuffWording unknown = new("");

    /// <summary>
    /// Keys are set through the indexer, so a kind entered twice keeps the later wording without an
    /// error. {value} takes the caller's colour, {whiteValue} is white in any case, and {sp} turns
    /// the value into a whole percentage of MaxSp, rounded down. {lasting} brings its own words, so
    /// no 持续 or 秒 belongs around it: a time of 5 gives 持续5秒, and 999 gives 持续整场战斗. For LOSEHPBYTIME
    /// with a value of 50 and an attack of 200, {shareOfAttack} is 200 * 50 / 100 = 100. STUN needs
    /// no AtLevel, because GetChangeValueDescribe words its targets and duration itself.
    /// </summary>
    static readonly Dictionary<BuffType, BuffWording> all = new()
    {
        [ADDMAXHP] = new("体力提升{value}{lasting}", "体力提升", Label: "最大体力{up}", AtLevel: "提升{value}点最大体力"),
        [ADDDEFPER] = new("防御提升{value}{%}{lasting}", "附加防御提升效果, 持续{time}秒", Label: "防御{up}",
            AtLevel: "提升{value}{%}防御力"),
        [ADDATTPER] = new("攻击提升{value}{%}{lasting}", "附加攻击提升效果", Label: "攻击{up}", AtLevel: "提升{value}{%}攻击力"),
        [ADDATTSPEED] = new("攻速提升{value}{%}{lasting}", "附加攻速提升效果", Label: "攻速{up}", AtLevel: "提升{value}{%}攻速"),
        [ADDSPBYTIME] = new("增加技能值,每秒{spPictures}{%}{lasting}", "持续增加技能值", Label: "持续恢复技能值",
            AtLevel: "每秒增加{sp}技能值"),
        [ADDSP] = new("增加{value}技能值", "立即获得固定技能值", Label: "技能值恢复", AtLevel: "获得{sp}技能值"),
        [CRITALUP] = new("暴击率提升{value}{%}{lasting}", "附加暴击率提升效果, 持续{time}秒", Label: "暴击率{up}",
            AtLevel: "提升{value}{%}暴击率"),
        [BLOOD] = new("技能附带{value}{%}吸收体力效果", "吸收体力", AtLevel: "技能附带{value}{%}吸收体力效果"),
        [REDUCEDEFPER] = new("降低防御{value}{%}{lasting}", "降低防御", Label: "防御{down}", AtLevel: "降低{value}{%}防御"),
        [REDUCEATTPER] = new("降低攻击{value}{%}{lasting}", "降低攻击", Label: "攻击{down}", AtLevel: "降低{value}{%}攻击力"),
        [REDUCEATTSPEED] = new("降低攻速{value}{%}{lasting}", "降低攻速", Label: "攻速{down}", AtLevel: "降低{value}{%}攻速"),
        [LOSEHPBYTIME] = new("每秒损失攻击力{x}{value}{%}({shareOfAttack})的体力,{lasting}", "持续掉血", Label: "持续掉血",
            AtLevel: "每秒损失攻击力x{value}体力"),
        [REDUCESP] = new("损失{sp}{%}技能值", "瞬间损失技能值", Label: "技能值{down}", AtLevel: "损失{sp}技能值"),
        [STUN] = new("眩晕{time}秒", "击晕敌方, 持续{time}秒"),
        [FROZEN] = new("冰冻{time}秒", "冰冻"),
        [SILENCE] = new("施加沉默效果(无法施放技能),{lasting}", "施加沉默效果(无法施放技能)"),
        [SHIELD] = new("施加护盾,抵挡{value}伤害", "附加抵挡伤害的护盾", AtLevel: "抵挡{value}伤害的护盾"),
        [DODGE] = new("闪避率增加{value}{%}{lasting},({stacking})", "闪避提升, 持续{time}秒", Label: "闪避{up}",
            AtLevel: "闪避增加{value}{%}"),
        [IMMUNECONTROL] = new("免疫所有控制效果{lasting}", "免疫控制", Label: "免疫控制"),
        [REDUCEDAMAGE] = new("伤害减免{value}{%}{lasting}", "减伤", Label: "伤害减免", AtLevel: "伤害减免{value}{%}"),
        [ADDHPBYTIME] = new("每秒回复攻击力{x}{value}{%}({shareOfAttack})体力,{lasting}", "持续回血", Label: "持续回血",
            AtLevel: "每秒回复攻击力x{value}体力"),
        [SHIELDPER] = new("施加护盾,抵挡攻击力{x}{value}{%}伤害", "附加自身最大体力的护盾, 持续{time}秒",
            AtLevel: "攻击力x{value}{%}体力护盾"),
        [INVINCIBILITY] = new("附加无敌效果,{lasting}", "无敌"),
        [ADDCRITDAMAGE] = new("暴击伤害提升{value}{%}{lasting}", "附加暴击伤害提升效果", Label: "暴击伤害{up}",
            AtLevel: "暴击伤害增加{value}{%}"),
        [IMMUNENORMALATTACK] = new("免疫普攻伤害{lasting}", "附加免疫普攻的护盾", Label: "免疫普攻"),
        [IMMUNENORMALATTACKCOUNT] = new("免疫普攻伤害{value}次,{lasting}", "附加免疫{value}次普攻的护盾", Label: "免疫普攻",
            AtLevel: "免疫普攻{value}次"),
        [IMMUNESKILL] = new("免疫技能伤害一次", "免疫技能", Label: "免疫技能"),
        [ADDHPPER] = new("回复最大体力值的{value}{%}", "回复体力", AtLevel: "回复{value}{%}最大体力的体力"),
        [REMOVEDEBUFF] = new("移除负面状态", "移除负面状态", Label: "净化"),
        [TURNINTOANIMAL] = new("变成动物,{lasting}", "施加咒术,变为可爱的柴犬"),
        [TARGETDEATHBOOM] = new("施加阵亡爆炸的效果,{lasting}", "施加阵亡爆炸的效果"),
        [RANDOMBUFFLIST] = new("随机释放以下一个或几个buff({buffs})", "随机释放以下一个或几个buff({buffs})"),
        [RANDOMONEBUFF] = new("以下buff({buffs})中随机释放一个", "以下buff({buffs})中随机释放一个"),
        [CALLMONTHERAFTERDEAD] = new("死亡后召唤一个与BUFF释放者同星级同等级的{monster}到己方战场", "死亡后召唤一个的{monster}到己方战场"),
        [PUPPETAFTERDEAD] = new("死亡后复活为傀儡到敌方战场,继承自身属性的{whiteValue}{white%}", "死亡后复活为傀儡到敌方战场"),
        [PALSY] = new("施加麻痹效果,{lasting}(每隔{whiteValue}秒,眩晕一次,持续{extra}秒)", "施加麻痹效果,每隔一段时间,眩晕一次"),
        [CANTGAINSP] = new("目标无法获取技能值,{lasting}", "目标无法获取技能值", Label: "能量抑制"),
        [SUMMONDEVOTE] = new("自己血量变为{zero}时,立即消灭一个分身或召唤物,回复一定体力",
            "自己血量变为{zero}时,立即消灭一个分身或召唤物,回复一定血量"),
        [AOEDAMAGEWEAKEN] = new("范围伤害衰减", "范围伤害衰减"),
        [ATTACKSELFADDHP] = new("攻击目标的角色回复目标受到伤害{whiteValue}{white%}的体力", "攻击目标的角色回复一定的体力"),
        [REDUCESPBYTIME] = new("降低技能值,每秒{spPictures}{%}{lasting}", "持续降低技能值", Label: "持续降低技能值",
            AtLevel: "每秒降低{sp}技能值"),
        [ADDMAXHPPER] = new("体力提升{value}{%}{lasting}", "体力提升", Label: "最大体力{up}", AtLevel: "提升{value}{%}最大体力"),
        [ADDDEF] = new("防御提升{value}{lasting}", "附加防御提升效果, 持续{time}秒", Label: "防御{up}", AtLevel: "提升{value}防御力"),
        [ADDATT] = new("攻击提升{value}{lasting}", "附加攻击提升效果", Label: "攻击{up}", AtLevel: "提升{value}攻击力"),
        [REDUCEDEF] = new("降低防御{value}{lasting}", "降低防御", Label: "防御{down}", AtLevel: "降低{value}防御力"),
        [REDUCEATT] = new("降低攻击{value}{lasting}", "降低攻击", Label: "攻击{down}", AtLevel: "降低{value}攻击力"),
        [ADDFLAMESHIELD] = new("施加火焰盾,攻击拥有火焰盾的角色会受到灼烧伤害", "施加火焰盾,攻击拥有火焰盾的角色会受到灼烧伤害"),
        [TWOINJURIES] = new("普通攻击会造成两次伤害"),
        [DISPERSE] = new("驱散增益效果", "驱散增益效果"),
        [CANNOTRECOVER] = new("自身无法受到{who}的回血效果(无法被驱散)", "自身无法受到{who}的回血效果(无法被驱散)"),
        [NOADDSPATTADDBUFF] = new("无法获取技能值,但每次普通攻击都会{buff}", "无法获取技能值,但每次普通攻击都会{buff}"),
        [ADDHPPERBELOWHPPER] = new("体力低于{whiteValue}{white%},回复自身体力的{extra}{white%}", "体力低于一定值,回复一定的自身体力"),
        [CANNOTDIE] = new("无法死亡", "无法死亡"),
        [GOODBUFFINVALID] = new("{who}对自身的增益buff无效(无法被驱散)", "{who}对自身的增益buff无效(无法被驱散)"),
        [KILLTARGETADDSP] = new("技能击杀目标回复{spPictures}技能值", "当前技能击杀目标回复一定SP"),
        [REBOUNDUP] = new("反弹伤害{value}{%}{lasting}", "反弹伤害", Label: "反弹伤害{up}", AtLevel: "反弹伤害增加{value}{%}"),
        [IMMUNEDEBUFF] = new("免疫负面效果{value}{lasting}", "免疫负面效果", Label: "免疫负面效果", AtLevel: "免疫负面效果"),
    };

    /// <summary>
    /// BuffInfo.Read casts the table's number to BuffType without a check, so a number that the
    /// enum doesn't define can arrive here, as can NULL, which has no entry. Both get the empty
    /// wording instead of an exception, so a kind that was added to the enum but not to the table
    /// shows up only as missing text.
    /// </summary>
    public static BuffWording Of(BuffType kind) => all.GetValueOrDefault(kind, unknown);
}
