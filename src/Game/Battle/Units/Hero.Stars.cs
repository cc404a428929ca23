namespace Lampshore.Game;

// Stars, and the skills and talents that come with the second and the third.
public partial class Hero
{
    public const int MostStars = 3;

    /// <summary>What it counts for when the survivors' stars fly at the loser.</summary>
    public int GetAttackStar() => parent != null ? 1 : star;

    /// <param name="playeffectImmediately">Otherwise the field calls <see cref="UpStarEffect"/> when the copies have flown in.</param>
    public void UpStar(bool refreshRatingShow, bool playeffectImmediately)
    {
        star++;
        if (playeffectImmediately) UpStarEffect(refreshRatingShow, true);
        if (field == BattleField.mine) this.NoteNewStar();
    }

    /// <summary>Gives it the numbers, skin and skills of its star.</summary>
    /// <returns>False when it has them already.</returns>
    public bool UpStarEffect(bool refreshRatingShow, bool haveeffect)
    {
        if (attribute.star == star) return false;
        if (field.IsCurrent())
        {
            if (field == BattleField.mine && !Match.AutoHandle) PlayVoice();
            PlaySound("battle/Call_Striker");
        }
        if (haveeffect) Perform(Victory).Started += FreezeSoonIfGray;

        CheckStarSkill();
        TakeOnStar(refreshRatingShow);
        if (star == MostStars) BattleScreen.Current.ShowBulletTip($"{field.player.GetUbbName(60, false)}合成了", heroinfo, star);
        return true;
    }

    /// <summary>For testers. Its star skills stay.</summary>
    public void DownStar(bool refreshRatingShow)
    {
        star--;
        TakeOnStar(refreshRatingShow);
    }

    void TakeOnStar(bool refreshRatingShow)
    {
        InitAttribute();
        status.RefreshStar(star);
        RefreshSkin();
        field.player.RefreshHeroAttribute(this, true);
        RefreshRating(false);
        if (refreshRatingShow) field.RefreshRating(true, true, true);
    }

    void CheckStarSkill()
    {
        attribute.extracdskilllist.Clear();
        extraskill.Clear();
        currentExtraBuff.Clear();
        startalentList.Clear();
        StarSkillList.Clear();
        talentStarUp = 0;

        var data = GameManager.localdata;
        foreach (var (id, isskill) in heroinfo.starskilllist.Take(star - 1))
        {
            if (id <= 0) continue;
            if (isskill && data.GetSkillInfo(id) is { } skill) LearnStarSkill(skill);
            else if (!isskill && data.GetHeroTalentById(id) is { } talent) LearnStarTalent(talent.Copy());
        }
    }

    void LearnStarSkill(SkillInfo skill)
    {
        switch (skill.usetype)
        {
            case UseType.BATTLESTART: extraskill.Add(skill); break;
            case UseType.CD: attribute.extracdskilllist.Add(new(skill)); break;
            case UseType.ENHANCE: currentExtraBuff.Add(skill); break;
            default: Log.Error("星级技能不能配置主动技能"); break;
        }
    }

    /// <summary>A star gives a talent at its second value.</summary>
    void LearnStarTalent(HeroTalent talent)
    {
        var bonus = talent.attributeAdd;
        bonus.addvalue = talent.addValueList.Nth(2);
        if (bonus.targettype != AttributeAddTargetType.SELF) StarSkillList.Add(talent);
        else if (bonus.addtype == AttributeAddValueType.STARUP) talentStarUp += bonus.addvalue;
        else startalentList.Add(talent);
    }
}
