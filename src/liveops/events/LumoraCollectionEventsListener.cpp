#include "LumoraCollectionEventsListener.h"

#include "CollectItemNames.h"
#include "board/model/MatchColors.h"
#include "board/play/IGameboardFacade.h"
#include "level/session/GameboardGetter.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelSessionEvents.h"

static std::string_view NameOfNormalPiece(MatchColors colour) {
    using namespace CollectItemNames;
    switch (colour) {
        case MatchColors::Red: return NORMAL_RED;
        case MatchColors::Green: return NORMAL_GREEN;
        case MatchColors::Blue: return NORMAL_BLUE;
        case MatchColors::Yellow: return NORMAL_YELLOW;
        case MatchColors::Pink: return NORMAL_PINK;
        default: return "";
    }
}

std::string_view CollectionEventsConverter::TransformIdAndColorToReadableName(std::string_view id,
                                                                              MatchColors colors) {
    using namespace CollectItemNames;
    if (id == "n") return NameOfNormalPiece(colors);
    if (id == "s") return SEEKERS;
    if (id == "v" || id == "h") return ROCKETS;
    if (id == "m") return MAGIC;
    if (id == "b") return BOMB;
    return "";
}

LumoraCollectionEventsListener::LumoraCollectionEventsListener(ILevelSessionEvents& levels)
    : attemptStarted_(levels.AttemptStarted.Connect([this](const ILevelSessionData& session) {
          collected_.collected.clear();
          isListening_ = true;
          if (const auto* const board = session.GetCustomData<GameboardGetter>())
              pieceCollected_ = board->gameboard.PieceCollected.Connect([this](const auto& piece) {
                  Count(CollectionEventsConverter::TransformIdAndColorToReadableName(piece.id,
                                                                                     piece.colors),
                        1);
              });
      })),
      finalResult_(
          levels.FinalResult.Connect([this](const ILevelSessionData&) { isListening_ = false; })) {}

void LumoraCollectionEventsListener::Count(std::string_view item, int amount) {
    if (item.empty()) return;
    const auto found = collected_.collected.find(item);
    if (found == collected_.collected.end())
        collected_.collected.emplace(item, amount);
    else
        found->second += amount;
}
