#pragma once
#include "ICollectionEventsListener.h"

enum class MatchColors;
struct ILevelSessionEvents;

namespace CollectionEventsConverter {
// Returns one of CollectItemNames, or an empty string for pieces that no event can ask for.
std::string_view TransformIdAndColorToReadableName(std::string_view id, MatchColors colors);
}  // namespace CollectionEventsConverter

class LumoraCollectionEventsListener : public ICollectionEventsListener {
public:
    explicit LumoraCollectionEventsListener(ILevelSessionEvents& levels);

    const CollectedItems& Collected() const override { return collected_; }
    bool IsListening() const { return isListening_; }  // true during an attempt
    void Count(std::string_view item, int amount);

private:
    CollectedItems collected_;
    bool isListening_ = false;
    Connection pieceCollected_;
    const Connection attemptStarted_, finalResult_;
};
