// The scripted steps of a level's tutorial.
#pragma once
#include "LevelFeatureData.h"
#include "board/model/Coord.h"
#include "foundation/records/marks.h"

#include <algorithm>
#include <memory>
#include <vector>

// Level files store the number, so add new positions at the end.
NAMED_ENUM(DialogPosition, Off, Top, Middle, Bottom)

struct TutorialStepData {
    virtual ~TutorialStepData() = default;
    virtual void Members(MemberList& m) = 0;
};

// Dims the whole board except for the cells that the step is about.
struct TutorialStepWithOverlay : TutorialStepData {
    std::vector<Coord> focusedCells;
    std::vector<Coord> inputMask;  // empty: the player may touch every cell
    std::string text;
    DialogPosition dialogPosition = DialogPosition::Bottom;

    void Members(MemberList& m) override {
        m("foc", focusedCells);
        m("inp", inputMask);
        m("txt", text, Mark::SourceText);
        m("dp", dialogPosition);
    }
};

struct TutorialStepBooster final : TutorialStepWithOverlay {
    std::string boosterId;
    bool requireBoosterPlacement = false;

    void Members(MemberList& m) override {
        TutorialStepWithOverlay::Members(m);
        m("bid", boosterId);
        m("rp", requireBoosterPlacement);
    }
};

struct TutorialStepDialog final : TutorialStepWithOverlay {};
struct TutorialStepGoals final : TutorialStepWithOverlay {};
struct TutorialStepSwap final : TutorialStepWithOverlay {};
struct TutorialStepTapPiece final : TutorialStepWithOverlay {};

struct TutorialStepCompleteRegion final : TutorialStepData {
    int regionToComplete = 1;

    void Members(MemberList& m) override { m("num", regionToComplete); }
};

struct TutorialDefinition final : LevelFeatureData {
    std::vector<std::unique_ptr<TutorialStepData>> steps;

    void Members(MemberList& m) override { m("steps", steps); }
    void OnMembersRead() override { std::erase(steps, nullptr); }

    bool UsesBoosters() const {
        return std::ranges::any_of(steps, [](const auto& step) {
            return dynamic_cast<const TutorialStepBooster*>(step.get());
        });
    }
};
