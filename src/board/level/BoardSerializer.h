// Converts between a level's layout and a running board.
#pragma once
#include "BoardData.h"
#include "board/model/Pieces.h"

#include <expected>

struct BoardSerializer {
    using InitialiseNewPieceHandler = Pieces::InitialiseNewPieceHandler;

    // The layout must outlive the board, because cells refer to its traits. The handler is called
    // for each piece before it takes its cell.
    static void SetBoardData(Pieces& pieces, const BoardData& boardData,
                             const InitialiseNewPieceHandler& customInitialization = {});

    // All cells and the pieces in them, with the states that level files can store.
    static BoardData GenerateBoardData(const Pieces& pieces);

    static std::string Serialize(const Pieces& pieces);
    static std::expected<BoardData, std::string> DeserializeBoardData(std::string_view json);

    // Keep the result for as long as the board exists.
    [[nodiscard]] static std::expected<BoardData, std::string> DeserializeIntoBoard(
        Pieces& pieces, std::string_view json,
        const InitialiseNewPieceHandler& customInitialization = {});

    // Copies the states that level files can store, replacing those of the same class.
    static void CopyStateData(const Piece& from, Piece& to);
};
