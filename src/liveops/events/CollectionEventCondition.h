// For the tutorial of the first event: once in a player's life.
#pragma once
#include "ui/views/tutorials/ITutorialCondition.h"

struct ICollectionEvents;
struct IUserSettings;

class CollectionEventCondition : public ITutorialCondition {
public:
    CollectionEventCondition(const ICollectionEvents& collectionEvents, IUserSettings& userSettings)
        : collectionEvents_(collectionEvents), userSettings_(userSettings) {}

    std::string_view Id() const override { return "CollectionEventCondition"; }
    bool CanRun() override;  // the answer "yes" is remembered

private:
    const ICollectionEvents& collectionEvents_;
    IUserSettings& userSettings_;
};
