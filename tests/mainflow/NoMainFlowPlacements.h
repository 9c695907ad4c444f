// No pop-up is ever due.
#pragma once
#include "mainflow/IMainFlowPlacementsInvoker.h"

struct NoMainFlowPlacements : IMainFlowPlacementsInvoker {
    bool ShouldRunFull() const override { return false; }
    void SetShouldRunFull(bool) override {}
    bool ShouldRunRefocus() const override { return false; }
    void SetShouldRunRefocus(bool) override {}
    void AllowPendingLinks() override {}
    bool ShouldRun() const override { return false; }
    bool CanRun() const override { return false; }
    void RunAfterPopUps(std::function<void()> action) override { action(); }
    Routine InvokePlacementsIfReady(MainView&, EnumeratorResult<bool>) override {
        return [] -> Routine { co_return; }();
    }
};
