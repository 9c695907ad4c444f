// The looks of goals, for tests: an icon that flies for half a second, and the slot that it flies
// into. Include it before ShownBoard.h, whose function Picture hides the class.
#pragma once
#include "board/view/goals/ColorableAnimatingGoalPiece.h"
#include "board/view/goals/VisualGoalSlot.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/draw/cameras/sprite.h"
#include "engine/node/component_classes.h"
#include "ui/flights/BezierCurves.h"

#include <map>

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
