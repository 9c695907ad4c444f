/*
 * Console commands for looking at the machine's tier and choosing another.
 */
#pragma once

class Commands;
struct IDeviceTier;

class TierCommands {
public:
    TierCommands(Commands& commands, IDeviceTier& deviceTier);
};
