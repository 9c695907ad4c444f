// Between a level's layout and a living board.
#pragma once
#include "BoardData.h"
#include "board/model/Pieces.h"

#include <expected>

struct BoardSerializer {
    using InitialiseNewPieceHandler = Pieces::InitialiseNewPieceHandler;

    // The layout must stay as long as the board: cells refer to its traits. The handler gets each
    // piece before that takes its cell.
    static void SetBoardData(Pieces& pieces, const BoardData& boardData,
                             const InitialiseNewPieceHandler& customInitialization = {});

    // All cells and their pieces, and of their states those that documents know.
    static BoardData GenerateBoardData(const Pieces& pieces);

    static std::string Serialize(const Pieces& pieces);
    static std::expected<BoardData, std::string> DeserializeBoardData(std::string_view json);

    // Keep the answer as long as the board.
    [[nodiscard]] static std::expected<BoardData, std::string> DeserializeIntoBoard(
        Pieces& pieces, std::string_view json,
        const InitialiseNewPieceHandler& customInitialization = {});

    // Copies of the states that documents know, in place of those of the same class.
    static void CopyStateData(const Piece& from, Piece& to);
};
