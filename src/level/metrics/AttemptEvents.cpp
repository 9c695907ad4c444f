#include "AttemptEvents.h"

#include "LevelEventBase.h"

void PowerPiecesActivatedEvent::Members(MemberList& m) {
    m("LevelEvent", LevelEvent);
    m("TotalAmount", TotalAmount);
    m("CombosAmount", CombosAmount);
    m("UniqueCombosAmount", UniqueCombosAmount);
    m("RocketRocketCombo", RocketRocketCombo);
    m("RocketSeekerCombo", RocketSeekerCombo);
    m("RocketBombCombo", RocketBombCombo);
    m("RocketMagicCombo", RocketMagicCombo);
    m("BombBombCombo", BombBombCombo);
    m("BombSeekerCombo", BombSeekerCombo);
    m("BombMagicCombo", BombMagicCombo);
    m("MagicMagicCombo", MagicMagicCombo);
    m("MagicSeekerCombo", MagicSeekerCombo);
    m("SeekerSeekerCombo", SeekerSeekerCombo);
    m("RocketsInSoloTotal", RocketsInSoloTotal);
    m("SeerkersInSoloTotal", SeerkersInSoloTotal);
    m("BombsInSoloTotal", BombsInSoloTotal);
    m("MagicsInSoloTotal", MagicsInSoloTotal);
    BasicEvent::Members(m);
}

PowerPiecesActivatedEvent::PowerPiecesActivatedEvent(LevelState endState,
                                                     const PowerPiecesDataCollector& data) {
    using Combo = PowerPieceComboType;
    LevelEvent = EndStateAsString(endState);
    TotalAmount = data.GetTotalCountOfPiecesMergedAndCombos();
    CombosAmount = data.GetTotalCountOfCombos();
    UniqueCombosAmount = data.GetUniqueCombos();
    RocketRocketCombo = data.GetPowerPieceCombos(Combo::Rocket2Rocket);
    RocketSeekerCombo = data.GetPowerPieceCombos(Combo::Seeker2Rocket);
    RocketBombCombo = data.GetPowerPieceCombos(Combo::Bomb2Rocket);
    RocketMagicCombo = data.GetPowerPieceCombos(Combo::Magic2Rocket);
    BombBombCombo = data.GetPowerPieceCombos(Combo::Bomb2Bomb);
    BombSeekerCombo = data.GetPowerPieceCombos(Combo::Bomb2Seeker);
    BombMagicCombo = data.GetPowerPieceCombos(Combo::Magic2Bomb);
    MagicMagicCombo = data.GetPowerPieceCombos(Combo::Magic2Magic);
    MagicSeekerCombo = data.GetPowerPieceCombos(Combo::Magic2Seeker);
    SeekerSeekerCombo = data.GetPowerPieceCombos(Combo::Seeker2Seeker);
    RocketsInSoloTotal = data.GetPowerPiecesFromNormalMerge(PowerPieceType::Rocket);
    SeerkersInSoloTotal = data.GetPowerPiecesFromNormalMerge(PowerPieceType::Seeker);
    BombsInSoloTotal = data.GetPowerPiecesFromNormalMerge(PowerPieceType::Bomb);
    MagicsInSoloTotal = data.GetPowerPiecesFromNormalMerge(PowerPieceType::Magic);
}

void InvalidInputEvent::Members(MemberList& m) {
    m("LevelEvent", LevelEvent);
    m("LevelName", LevelName);
    m("InvalidTapsNormalPieces", InvalidTapsNormalPieces);
    m("InvalidTapsOtherPieces", InvalidTapsOtherPieces);
    m("InvalidSwapsNormalSameColor", InvalidSwapsNormalSameColor);
    m("InvalidSwapsNormalDifferentColor", InvalidSwapsNormalDifferentColor);
    m("InvalidSwapsIncludingOtherPieces", InvalidSwapsIncludingOtherPieces);
    BasicEvent::Members(m);
}

InvalidInputEvent::InvalidInputEvent(const InputDataCollector& data, std::string levelName,
                                     LevelState endState) {
    const InputDataCollector::Counts& counts = data.Get();
    LevelEvent = EndStateAsString(endState);
    LevelName = std::move(levelName);
    InvalidTapsNormalPieces = counts.invalidTapsNormalPieces;
    InvalidTapsOtherPieces = counts.invalidTapsOtherPieces;
    InvalidSwapsNormalSameColor = counts.invalidSwapsNormalSameColor;
    InvalidSwapsNormalDifferentColor = counts.invalidSwapsNormalDifferentColor;
    InvalidSwapsIncludingOtherPieces = counts.invalidSwapsIncludingOtherPieces;
}
