// Goals and their views for tests: an icon that flies for half a second, and the slot that it flies
// into. Include this before ShownBoard.h, whose function Picture hides the class.
#pragma once
#include "board/view/goals/ColorableAnimatingGoalPiece.h"
#include "board/view/goals/VisualGoalSlot.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/draw/cameras/sprite.h"
#include "engine/node/component_classes.h"
#include "ui/flights/BezierCurves.h"

#include <map>

// A goal whose numbers are set by the test.
struct GivenGoal final : IGoalData {
    const std::string& PieceId() const override { return id; }
    MatchColors Colors() const override { return MatchColors::None; }
    int GoalAmountLeft() const override { return left; }
    int GoalHealthLeft() const override { return left; }
    bool IsCollectItemGoal() const override { return collectsItems; }
    bool HasSpecialCountingRules() const override { return isSpecial; }
    bool IsGoalComplete() const override { return left <= 0; }
    bool IsMatch(std::string_view, MatchColors) const override { return true; }
    bool CellContributesTowardsActiveGoal(const Cell&) const override { return false; }

    std::string id = "n";
    int left = 3;
    bool collectsItems = false, isSpecial = false;
};

constexpr const char* goalSlotLook =
    "{ place: { width: 50, height: 50 }, VisualGoalSlot: { goalAmountLabel: \"Amount\", "
    "visualsPivot: \"Icon\", checkmark: \"Done\", "
    "goalCompleteAnimationScalePivot: \"Done\", "
    "goalCompleteAnimationScale: { keys: [{}, { time: 0.4, value: 1 }] } }, "
    "children: { Icon: {}, Amount: { Text: {} }, Done: {} } }";

inline void AddGoalLooks(std::map<std::string, std::string>& looks) {
    static const bool registered =
        (RegisterComponent<Text>("Text"), RegisterComponent<Image>("Image"),
         RegisterComponent<SortingGroup>("SortingGroup"),
         RegisterComponent<FlyingCubicBezierGoal>("FlyingCubicBezierGoal"), true);
    static_cast<void>(registered);
    looks["GameBoard/Goals/n"] =
        "{ place: { width: 10, height: 10 }, FlyingCubicBezierGoal: {}, "
        "ColorableAnimatingGoalPiece: { icon: \"Icon\", shadow: \"Shadow\", "
        "scaleContainer: \"Size\", configuration: \".\", path: \".\" }, "
        "ColorableAnimatingGoalPieceConfiguration: { moveDuration: 0.5 }, "
        "children: { Size: { children: { Shadow: { Image: {} }, Icon: { Image: {} } } } } }";
    looks["Slot"] = goalSlotLook;
}
