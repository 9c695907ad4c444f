// Players who win a number of main levels while this feature is on get a magic. From then on, each
// main level begins with it, until they lose one.
#pragma once
#include "foundation/events/event.h"

struct ISuperMagicEvents {
    virtual ~ISuperMagicEvents() = default;
    // After a loss, this is raised before the magic is removed.
    Event<> ProgressChanged;
    Event<> SuperMagicAcquired, SuperMagicLost;
};

struct ISuperMagic : ISuperMagicEvents {
    virtual bool IsFeatureAvailable() const = 0;
    virtual int UnlocksAtLevel() const = 0;
    virtual int AmountOfLevelsBeaten() const = 0;  // the maximum if the player has the magic
    virtual int AmountOfLevelsToBeat() const = 0;
    virtual bool IsSuperMagicAvailable() const = 0;  // has the magic, even if the feature is over

    // From 0 to 1.
    float Progress() const {
        const int all = AmountOfLevelsToBeat();
        return all < 1 ? 0 : float(AmountOfLevelsBeaten()) / float(all);
    }
};

struct ISuperMagicPreviewQuery {
    virtual ~ISuperMagicPreviewQuery() = default;
    virtual bool CanShowPreview() const = 0;  // the feature will open soon
};
