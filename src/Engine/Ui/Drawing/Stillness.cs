namespace Lampshore.Engine.Ui;

/// <summary>Knows since when something has been drawn the same way.</summary>
class Stillness
{
    /// <summary>What has not changed for so many frames is likely to stay.</summary>
    const int FramesToSettle = 8;

    DrawStep last;
    int since = Time.Frame;

    public bool HasSettled(in DrawStep step)
    {
        if (step != last)
        {
            last = step;
            since = Time.Frame;
        }
        return Time.Frame - since >= FramesToSettle;
    }
}
