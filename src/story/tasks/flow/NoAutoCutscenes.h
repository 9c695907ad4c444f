// Stands in until there are tasks.
#pragma once
#include "IAutoCutsceneRunner.h"

struct NoAutoCutscenes : IAutoCutsceneRunner {
    bool WillRun() const override { return false; }
    Routine Run() override { co_return; }
    void MarkDirty() override {}
};
