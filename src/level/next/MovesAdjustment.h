// Lets features add moves to a level, or take some away, before its board is built.
#pragma once
#include "board/matching/MovesAdjustmentResult.h"

#include <memory>

struct ILevelProxy;

struct IMovesAdjuster {
    virtual ~IMovesAdjuster() = default;
    virtual const std::string& Id() const = 0;
    virtual bool HasValidAdjustment(const ILevelProxy& levelProxy) const = 0;
    virtual MovesAdjustedById GetAdjustment(const ILevelProxy& levelProxy) const = 0;
};

struct IMovesAdjustment {
    virtual ~IMovesAdjustment() = default;
    virtual MovesAdjustmentResult CalculateAdjustment(const ILevelProxy& levelProxy) const = 0;
};

struct IMovesAdjustmentRegistry {
    virtual ~IMovesAdjustmentRegistry() = default;
    virtual void Register(std::shared_ptr<const IMovesAdjuster> movesAdjuster) = 0;
};

class MovesAdjustment final : public IMovesAdjustment, public IMovesAdjustmentRegistry {
public:
    // Ignored if the id is already registered.
    void Register(std::shared_ptr<const IMovesAdjuster> movesAdjuster) override;
    MovesAdjustmentResult CalculateAdjustment(const ILevelProxy& levelProxy) const override;

private:
    std::vector<std::shared_ptr<const IMovesAdjuster>> movesAdjusters_;
};
