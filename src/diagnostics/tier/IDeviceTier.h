// How much the machine can do. Check this before drawing something expensive.
#pragma once
#include "foundation/events/event.h"
#include "foundation/records/members.h"

#include <string>

// The player's choice is saved as a number. ChosenTier in TierCommands.cpp must have the same
// numbers, or the command chooses another tier.
NAMED_ENUM(TierType, None, Low, Normal, High)
NAMED_ENUM(DeviceToTierMappingInfo, PassmarkMapping, FallbackMapping, UserMapping, NoMapping)

// The tier, and how it was found.
struct Tier {
    TierType CurrentTier = TierType::None;
    DeviceToTierMappingInfo MappingInfo = DeviceToTierMappingInfo::NoMapping;
    int Passmark = -1;  // the machine's score
    std::string DatabaseName = "None";
    int LowerThreshold = 0, UpperThreshold = 0;
};

struct IDeviceTier {
    virtual ~IDeviceTier() = default;

    virtual const Tier& GetTier() const = 0;  // the same for the whole run
    Event<const Tier&> TierChanged;           // raised once, in the first call of GetTier

    // The player's choice takes effect at the next start. Does nothing if it's the current tier.
    virtual void SetTierAndQuit(TierType type) = 0;
    virtual void UseDefaultTierAndQuit() = 0;  // forgets the choice

    TierType CurrentTier() const { return GetTier().CurrentTier; }
};
