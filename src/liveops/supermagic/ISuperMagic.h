// Whoever wins ten main levels while this feature is on holds a magic that stands on every board,
// until the first loss.
#pragma once
#include "foundation/events/event.h"

struct ISuperMagicEvents {
    virtual ~ISuperMagicEvents() = default;
    // After a loss it comes first, while all of it still counts.
    Event<> ProgressChanged;
    Event<> SuperMagicAcquired, SuperMagicLost;
};

struct ISuperMagic : ISuperMagicEvents {
    virtual bool IsFeatureAvailable() const = 0;  // it is on for this player
    virtual int UnlocksAtLevel() const = 0;
    virtual int AmountOfLevelsBeaten() const = 0;  // all while the magic is held, else fewer
    virtual int AmountOfLevelsToBeat() const = 0;
    virtual bool IsSuperMagicAvailable() const = 0;  // it is held, also when the feature has ended

    // From 0 to 1.
    float Progress() const {
        const int all = AmountOfLevelsToBeat();
        return all < 1 ? 0 : float(AmountOfLevelsBeaten()) / float(all);
    }
};

struct ISuperMagicPreviewQuery {
    virtual ~ISuperMagicPreviewQuery() = default;
    virtual bool CanShowPreview() const = 0;  // it will open soon
};
