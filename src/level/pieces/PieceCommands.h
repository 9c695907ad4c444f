#pragma once

class Commands;
struct IPieceProgressionController;

struct PieceCommands {
    PieceCommands(Commands& commands, IPieceProgressionController& pieces);
};
