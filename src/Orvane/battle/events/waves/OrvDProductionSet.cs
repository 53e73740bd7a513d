namespace Orvane;

/// <summary>The production points of all levels, built from the rows of "tProduction".</summary>
public class OrvDProductionSet
{
    private readonly Dictionary<int, ProductionPoint> mPPoints = [];

    public ProductionPoint? GetPoint(int id) => mPPoints.GetValueOrDefault(id);

    public void RecordPPoint(OrvDSProduction source)
    {
        if (!mPPoints.TryGetValue(source.ProductionId, out ProductionPoint? point))
            mPPoints.Add(source.ProductionId, point = new ProductionPoint());
        point.Record(source);
    }

    /// <summary>Waves that follow one another. What its last row says of the loops holds.</summary>
    public class ProductionPoint
    {
        public int LoopTime;

        /// <summary>In the order in which their numbers first appear.</summary>
        public readonly List<Wave> Waves = [];

        public readonly List<int> WaveIDs = [];

        public void Record(OrvDSProduction source)
        {
            LoopTime = source.LoopTime;
            int index = WaveIDs.IndexOf(source.Wave);
            if (index < 0)
            {
                index = Waves.Count;
                Waves.Add(new Wave());
                WaveIDs.Add(source.Wave);
            }
            Waves[index].Record(source);
        }
    }

    /// <summary>Units that come one after the other. Its last row decides on pause and interval.</summary>
    public class Wave
    {
        /// <summary>A damaged row must not fill the memory.</summary>
        private const int MostUnits = 10_000;

        public float NextWaveTime;
        public float Interval;
        public readonly List<WaveUnit> Units = [];
        private List<int>? mUnitIDs;

        /// <summary>The id of every single unit, in the order in which they come.</summary>
        public List<int> UnitIDs => mUnitIDs ??=
            [.. Units.SelectMany(unit => Enumerable.Repeat(unit.UnitID, Math.Clamp(unit.UnitNumber, 0, MostUnits)))];

        public void Record(OrvDSProduction source)
        {
            NextWaveTime = source.NatureTime;
            Interval = source.Interval;
            Units.Add(new WaveUnit(source.UnitID, source.UnitNumber));
        }
    }

    public readonly record struct WaveUnit(int UnitID, int UnitNumber);
}
