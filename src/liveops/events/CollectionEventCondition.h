// The condition for the tutorial of the first event, which each player only sees once.
#pragma once
#include "ui/views/tutorials/ITutorialCondition.h"

struct ICollectionEvents;
struct IUserSettings;

class CollectionEventCondition : public ITutorialCondition {
public:
    CollectionEventCondition(const ICollectionEvents& collectionEvents, IUserSettings& userSettings)
        : collectionEvents_(collectionEvents), userSettings_(userSettings) {}

    std::string_view Id() const override { return "CollectionEventCondition"; }
    bool CanRun() override;  // returns true only once

private:
    const ICollectionEvents& collectionEvents_;
    IUserSettings& userSettings_;
};
