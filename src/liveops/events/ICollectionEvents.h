// Events in which players collect things while they play levels.
#pragma once

struct IGameboardFacade;

struct ICollectionEvents {
    virtual ~ICollectionEvents() = default;
    virtual bool TryStartNext() = 0;  // when its time has come
};

struct ICollectionEventsListener {
    virtual ~ICollectionEventsListener() = default;
    virtual void ListenToGameboard(IGameboardFacade& gameboard) = 0;
};

// Stands in until there are any.
struct NoCollectionEvents : ICollectionEvents, ICollectionEventsListener {
    bool TryStartNext() override { return false; }
    void ListenToGameboard(IGameboardFacade&) override {}
};
