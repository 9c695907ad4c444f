// Configuration section "MysteryBoxes": the boxes, and additional lotteries for them.
#pragma once
#include "IGameItemLottery.h"

#include <optional>

class CustomGameItemLottery final : public IGameItemLottery {
public:
    CustomGameItemLottery() = default;
    CustomGameItemLottery(std::string id, std::vector<GameItemLotteryEntry> items)
        : id_(std::move(id)), items_(std::move(items)) {}

    const std::string& Id() const override { return id_; }
    std::vector<GameItemLotteryEntry> Entries() const override { return items_; }
    void Members(MemberList& m) {
        m("Id", id_, "Id of lottery, used in mystery boxes");
        m("items", items_, "Weighted items in lottery");
    }

private:
    std::string id_;
    std::vector<GameItemLotteryEntry> items_;
};

struct MysteryBoxLottery {
    std::string id;
    void Members(MemberList& m) { m("id", id); }
};

// A box draws once from each of its lotteries, and twice from one that is named twice. Both lists
// may name any lottery.
struct MysteryBox {
    std::string id;
    std::vector<MysteryBoxLottery> lotteryIds;
    std::vector<std::string> customLotteryIds;

    std::vector<std::string> IterateLotteryIds() const;
    void Members(MemberList& m) {
        m("id", id, "GameItem id will be MysteryBox.{Id}");
        m("lotteryIds", lotteryIds, "Built in lotteries");
        m("customLotteryIds", customLotteryIds, "Custom lotteries");
    }
};

struct MysteryBoxesConfig {
    std::vector<CustomGameItemLottery> lotteries;
    std::vector<MysteryBox> mysteryBoxes;

    std::optional<MysteryBox> TryGetMysteryBox(const std::string& id) const;  // the first match
    void Members(MemberList& m) {
        m("Lotteries", lotteries);
        m("MysteryBoxes", mysteryBoxes);
    }
};
