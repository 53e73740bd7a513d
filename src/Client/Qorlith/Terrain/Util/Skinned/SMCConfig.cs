namespace Qorlith;

/// <summary>One line of the batch configuration: an entry of <see cref="World.SMC"/>, and the template that fills it.</summary>
public readonly record struct SMCConfig(int index, string smc_asset_name);
