// The piece definitions and settings that all boards share.
#pragma once
#include "board/definitions/GameBoardSettings.h"
#include "board/definitions/PieceDefinition.h"

struct BoardAssets {
    GameBoardSettings settings;
    PieceDefinitions definitions;

    static std::expected<BoardAssets, std::string> Load(const std::string& contentFolder);
};
