// Doesn't change the number of moves. It only lets analytics events show which levels are repeated
// after the last one.
#pragma once
#include "IEndOfContentLevels.h"
#include "MovesAdjustment.h"

class EndlessStreamOfLevelsMovesAdjuster : public IMovesAdjuster {
public:
    // Zero keeps the moves as they are, while the id still marks the level.
    static constexpr int ADJUSTMENT_AMOUNT = 0;

    explicit EndlessStreamOfLevelsMovesAdjuster(IEndOfContentLevelsPersistenceReader& reader)
        : reader_(reader) {}

    const std::string& Id() const override { return id_; }
    // The proxy is ignored: looping is a matter of the player's state, not of a single level.
    bool HasValidAdjustment(const ILevelProxy&) const override { return reader_.IsLoopingLevels(); }
    MovesAdjustedById GetAdjustment(const ILevelProxy&) const override {
        return {id_, ADJUSTMENT_AMOUNT};
    }

private:
    // A member, because Id returns a reference to it.
    const std::string id_ = "endlessStreamOfLevels";
    IEndOfContentLevelsPersistenceReader& reader_;
};

struct LumoraEndlessStreamMovesAdjustmentSystem {
    LumoraEndlessStreamMovesAdjustmentSystem(IEndOfContentLevelsPersistenceReader& reader,
                                             IMovesAdjustmentRegistry& registry) {
        // The adjuster holds the reader by reference, so the reader must outlive it.
        registry.Register(std::make_shared<EndlessStreamOfLevelsMovesAdjuster>(reader));
    }
};
