using System.Numerics;
using static Lampshore.Game.BuffType;

namespace Lampshore.Game;

/// <summary>The one way in which a buff reaches a unit: it is refused, acts at once, renews one of its kind, or joins them.</summary>
public static class Buffs
{
    /// <returns>Whether it took effect, so that the caller may show it.</returns>
    /// <param name="attacker">Who gives it; none for a commander or the fight clock.</param>
    public static bool AddBuf(
        this BattleField field, Hero? attacker, BuffType bufftype, int buffvalue, float bufftime, string bufffx, List<float>? extra,
        Hero target)
    {
        var buff = new BattleBuff
        {
            _attacker = attacker, bufftype = bufftype, buffvalue = buffvalue, timecounting = bufftime, fx = bufffx,
        };
        if (Refusal(buff, target) is { } word)
        {
            if (field.IsCurrentOrMine()) BattleScreen.Current.InitAttribteChange(word, true, target.heroBone.GetCenterPosition(), field);
            return false;
        }
        if (bufftype == REDUCESP) return target.ReduceSp(buffvalue, attacker);
        if (bufftype == ADDSP) return GiveSp(field, buffvalue, target);

        bool isNew = true;
        if (RenewsItsKind(bufftype)) isNew = !Renew(buff, target);
        if (bufftype == IMMUNECONTROL) target.battlebufflist.FindAll(old => old.IsControlBuff()).ForEach(old => old.Expire());
        if (isNew)
        {
            buff.Init(attacker, target, bufftype, buffvalue, bufftime, bufffx, extra);
            target.battlebufflist.Add(buff);
        }
        return bufftype is not (ADDSPBYTIME or REDUCESPBYTIME) || target.hasSp();
    }

    /// <summary>States, of which a unit has one or none. All other kinds add up.</summary>
    static bool RenewsItsKind(BuffType kind) => kind
        is LOSEHPBYTIME or STUN or FROZEN or SILENCE or TURNINTOANIMAL or CANTGAINSP or CANNOTRECOVER or GOODBUFFINVALID or TARGETDEATHBOOM
        or SHIELD or SHIELDPER or ADDFLAMESHIELD or INVINCIBILITY or CANNOTDIE
        or IMMUNECONTROL or IMMUNEDEBUFF or IMMUNENORMALATTACK or IMMUNENORMALATTACKCOUNT or IMMUNESKILL
        or CALLMONTHERAFTERDEAD or PUPPETAFTERDEAD or SUMMONDEVOTE or TWOINJURIES or NOADDSPATTADDBUFF or ADDHPPERBELOWHPPER;

    /// <summary>The word with which the target refuses the buff; none when it takes it.</summary>
    static string? Refusal(BattleBuff buff, Hero target)
    {
        var attribute = target.attribute;
        if (buff.IsDeBuff() && (attribute.immuneDebuff || attribute.immuneDebuffByBuff || target.isBoss)) return "免疫";
        return attribute.IsBlocked(attribute.goodBuffState, giver: buff._attacker) && buff.IsGoodBuff() ? "无效" : null;
    }

    /// <summary>Whether a buff that the target has already stands in for the new one. It never ends earlier for that.</summary>
    static bool Renew(BattleBuff buff, Hero target)
    {
        bool found = false;
        foreach (var old in target.battlebufflist)
        {
            if (!IsSameState(old, buff)) continue;
            found |= !old.NeedResetBuff();
            if (old.NeedResetBuff() || (old.IsControlBuff() && target.attribute.immuneControl))
            {
                old.Expire();
                continue;
            }
            old._attacker = buff._attacker;
            old.buffvalue = buff.buffvalue;
            float renewed = RenewedTime(buff, target.attribute);
            old.timecounting = renewed > 0 ? Math.Max(renewed, old.timecounting) : renewed;
            if (buff.bufftype is SHIELD or SHIELDPER) target.attribute.RenewShield(buff);
        }
        return found;
    }

    /// <summary>Burns of another strength or look burn side by side.</summary>
    static bool IsSameState(BattleBuff a, BattleBuff b) =>
        a.bufftype == b.bufftype && (a.bufftype != LOSEHPBYTIME || (a.buffvalue, a.fx) == (b.buffvalue, b.fx));

    static float RenewedTime(BattleBuff buff, HeroAttribute target) =>
        buff.timecounting <= 0 ? buff.timecounting
        : buff.IsGoodBuff() ? buff.timecounting + target.extendBuffTime
        : buff.IsControlBuff() ? buff.timecounting * Math.Max(1 - target.reduceControlTimePer / 100f, 0)
        : buff.timecounting;

    static bool GiveSp(BattleField field, int points, Hero target)
    {
        target.AddSp(points, true);
        var overHead = target.heroBone.GetRootPosition() + new Vector3(target.heroinfo.headoffste, 0);
        if (field.IsCurrentOrMine()) BattleScreen.Current.InitSp(points, overHead, field);
        return target.hasSp();
    }
}
