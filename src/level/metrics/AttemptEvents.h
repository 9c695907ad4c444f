// Analytics events about what the player did on the board. They're logged at the end of an attempt,
// InvalidInputEvent only in the first levels.
#pragma once
#include "DataCollectors.h"
#include "analytics/events/AnalyticsEvent.h"

enum class LevelState;

// "Solo" counts power pieces that were made by matching normal pieces.
struct PowerPiecesActivatedEvent : BasicEvent {
    PowerPiecesActivatedEvent() = default;
    PowerPiecesActivatedEvent(LevelState endState, const PowerPiecesDataCollector& data);

    RequiredParam<std::string> LevelEvent;
    RequiredParam<int> TotalAmount, CombosAmount, UniqueCombosAmount;
    RequiredParam<int> RocketRocketCombo, RocketSeekerCombo, RocketBombCombo, RocketMagicCombo;
    RequiredParam<int> BombBombCombo, BombSeekerCombo, BombMagicCombo;
    RequiredParam<int> MagicMagicCombo, MagicSeekerCombo, SeekerSeekerCombo;
    RequiredParam<int> RocketsInSoloTotal;
    RequiredParam<int> SeerkersInSoloTotal;  // misspelt, but analytics expects this name
    RequiredParam<int> BombsInSoloTotal, MagicsInSoloTotal;

    EventInfo Info() const override {
        return {.name = "powerPiecesActivated", .validationRequired = false};
    }
    void Members(MemberList& m) override;
};

struct InvalidInputEvent : BasicEvent {
    InvalidInputEvent() = default;
    InvalidInputEvent(const InputDataCollector& data, std::string levelName, LevelState endState);

    RequiredParam<std::string> LevelEvent, LevelName;
    RequiredParam<int> InvalidTapsNormalPieces, InvalidTapsOtherPieces;
    RequiredParam<int> InvalidSwapsNormalSameColor, InvalidSwapsNormalDifferentColor;
    RequiredParam<int> InvalidSwapsIncludingOtherPieces;

    EventInfo Info() const override {
        return {.name = "invalidBoardInput", .validationRequired = false};
    }
    void Members(MemberList& m) override;
};
