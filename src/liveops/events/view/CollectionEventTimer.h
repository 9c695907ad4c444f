// Shows how much time the event has left.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/canvas/text.h"

struct ICollectionEvents;

class CollectionEventTimer : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override { m("timer", timer_); }
    void OnUpdate() override;
    void InjectCollectionEvents(const ICollectionEvents& collectionEvents);

private:
    void UpdateTimer();

    Ref<Text> timer_;
    const ICollectionEvents* collectionEvents_ = nullptr;
    float timeSinceLastUpdate_ = 0;
};

class CollectionEventTimerLifecycleHandler
    : public ComponentLifecycleHandler<CollectionEventTimer> {
public:
    explicit CollectionEventTimerLifecycleHandler(const ICollectionEvents& collectionEvents)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          collectionEvents_(collectionEvents) {}

private:
    void InitializeComponent(CollectionEventTimer& timer) override {
        timer.InjectCollectionEvents(collectionEvents_);
    }

    const ICollectionEvents& collectionEvents_;
};
