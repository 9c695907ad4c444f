// Follows the board of the latest attempt.
#pragma once
#include "ILevelAttemptsEvents.h"

#include <string_view>
#include <vector>

struct IGameboardFacade;
struct ILevelSessionEvents;

namespace PieceTypeConverterUtility {
PowerPieceType ConvertToPowerPieceType(std::string_view pieceId);
// The order of the two doesn't matter.
PowerPieceComboType ConvertToPowerPieceComboType(std::string_view aPieceId,
                                                 std::string_view bPieceId);
}  // namespace PieceTypeConverterUtility

class LevelAttemptsEvents : public ILevelAttemptsEvents {
public:
    explicit LevelAttemptsEvents(ILevelSessionEvents& sessions);

private:
    void ListenToGameboard(IGameboardFacade& gameBoard);

    std::vector<Connection> board_;
    const Connection attemptStarted_;
};
