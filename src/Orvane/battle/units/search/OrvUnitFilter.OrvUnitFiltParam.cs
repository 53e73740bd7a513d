namespace Orvane;

public partial class OrvUnitFilter
{
    /// <summary>What a search looks for. Its owner resets it and refills it for each search.</summary>
    public class OrvUnitFiltParam
    {
        private static readonly fInt AnyHight = -100;
        private static readonly fInt FullAngle = 360;

        public OrvUnitType SearchType { get; private set; }

        /// <summary>False: units behind a barrier are passed over.</summary>
        public bool IgnoreShield { get; private set; } = true;

        /// <summary>The searching unit. Without one nothing is measured, and colliders keep their weights.</summary>
        public OrvUnit? Source { get; private set; }

        public int TargetTeamID { get; private set; } = -1;
        public bool FiltEnemy { get; private set; } = true;
        public bool AllUnit { get; private set; }
        public fInt Hight { get; private set; } = AnyHight;
        public bool ActiceFiltRange { get; private set; }
        public fInt FiltAngle { get; private set; } = FullAngle;
        public List<int>? UnitFiltTypes { get; private set; }
        public List<int>? UnitFiltIgnoreTypes { get; private set; }
        public string UnitFiltTag { get; private set; } = "";
        public fInt SqrMixRange { get; private set; }

        public OrvUnitFiltParam AddFP_SearchType(OrvUnitType type)
        {
            SearchType |= type;
            return this;
        }

        /// <param name="isShield">Barriers hide units.</param>
        public OrvUnitFiltParam AddFP_ActiveShield(bool isShield)
        {
            IgnoreShield = !isShield;
            return this;
        }

        public OrvUnitFiltParam AddFP_Source(OrvUnit? unit)
        {
            Source = unit;
            return this;
        }

        /// <summary>The enemies of a team, or its friends.</summary>
        public OrvUnitFiltParam AddFP_FiltEnemy(int target_team_id, bool filt_enemy)
        {
            (TargetTeamID, FiltEnemy) = (target_team_id, filt_enemy);
            return this;
        }

        public OrvUnitFiltParam AddFP_FiltAllTeam()
        {
            AllUnit = true;
            return this;
        }

        /// <summary>Lower colliders are passed over.</summary>
        public OrvUnitFiltParam AddFP_Hight(fInt h)
        {
            Hight = h;
            return this;
        }

        /// <summary>Only units within so many degrees of where the searching one faces; from 360 on any.</summary>
        public OrvUnitFiltParam AddFP_FiltAngle(fInt angle)
        {
            ActiceFiltRange = angle < FullAngle;
            if (ActiceFiltRange)
                FiltAngle = angle;
            return this;
        }

        /// <summary>Only these classes of units.</summary>
        public OrvUnitFiltParam AddFP_UnitFiltTypes(List<int>? types)
        {
            UnitFiltTypes = types;
            return this;
        }

        /// <summary>All but these classes of units.</summary>
        public OrvUnitFiltParam AddFP_UnitFiltIgnoreTypes(List<int>? types)
        {
            UnitFiltIgnoreTypes = types;
            return this;
        }

        public OrvUnitFiltParam AddFP_UnitFiltTag(string? tag)
        {
            UnitFiltTag = tag ?? "";
            return this;
        }

        public OrvUnitFiltParam AddFP_MinRange(fInt range)
        {
            SqrMixRange = range * range;
            return this;
        }

        /// <summary>Back to a search for anything; the tag alone stays.</summary>
        public void Reset()
        {
            (SearchType, IgnoreShield, Source) = (OrvUnitType.SUT_NIL, true, null);
            (TargetTeamID, FiltEnemy, AllUnit, Hight) = (-1, true, false, AnyHight);
            (ActiceFiltRange, FiltAngle, SqrMixRange) = (false, FullAngle, default);
            (UnitFiltTypes, UnitFiltIgnoreTypes) = (null, null);
        }
    }
}
