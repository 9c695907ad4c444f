// What spawning asks of the system that puts pieces in place of others.
#pragma once
#include <string_view>

struct IPiecesReplacer {
    virtual ~IPiecesReplacer() = default;
    virtual int GetScheduledPiecesCounter(std::string_view pieceId) const = 0;  // still to come
};
