// Follows the board of the latest attempt.
#pragma once
#include "ILevelAttemptsEvents.h"

#include <string_view>
#include <vector>

namespace PieceTypeConverterUtility {
PowerPieceType ConvertToPowerPieceType(std::string_view pieceId);
// Whichever of the two was moved.
PowerPieceComboType ConvertToPowerPieceComboType(std::string_view aPieceId,
                                                 std::string_view bPieceId);
}  // namespace PieceTypeConverterUtility

class LevelAttemptsEvents : public ILevelAttemptsEvents {
public:
    void ListenToGameboard(IGameboardFacade& gameBoard) override;

private:
    std::vector<Connection> board_;
};
