// The boards of the attic: things under heaps of dust. Each board has several layouts, which the
// build creates from drawings.
//
// Boards are squares of up to 10 × 10 cells, and (0, 0) is the lower left one. Cell (x, y) is
// number x * size + y in every list.
#pragma once
#include "engine/draw/picture.h"
#include "foundation/records/members.h"

#include <algorithm>
#include <string>
#include <vector>

// A thing that players can find.
struct HiddenItemAsset {
    std::string id;
    int width = 1, height = 1;  // in cells
    const Picture* sprite = nullptr;

    int ItemArea() const { return width * height; }
    void Members(MemberList& m) {
        m("id", id);
        m("width", width);
        m("height", height);
        m("sprite", sprite);
    }
};

// A thing on a board. It's found once none of its cells is covered.
struct HiddenItemData : HiddenItemAsset {
    int x = 0, y = 0;  // its lower left cell

    // Identifies a thing on its board: "32vase" is a vase at 3, 2.
    std::string GetPositionalID() const { return std::to_string(x) + std::to_string(y) + id; }
    static std::string GetItemIDFromPositionalID(const std::string& positionalId) {
        return positionalId.size() < 2 ? std::string() : positionalId.substr(2);
    }

    void Members(MemberList& m) {
        HiddenItemAsset::Members(m);
        m("x", x);
        m("y", y);
    }
};

struct FindHiddenItemsGameboardLayout {
    std::string Hash;  // changes with the layout
    int BoardSize = 0;
    std::vector<std::string> Slots;  // the positional id of the thing in each cell, or empty
    std::vector<HiddenItemData> HiddenItems;

    int CellIndex(int x, int y) const { return x * BoardSize + y; }
    int CellCount() const { return BoardSize * BoardSize; }

    void AddHiddenItem(const HiddenItemAsset& item, int x, int y) {
        HiddenItemData& added = HiddenItems.emplace_back(HiddenItemData{item, x, y});
        EachCell(added, [&](int cell) { Slots[std::size_t(cell)] = added.GetPositionalID(); });
    }
    template <class Call> void EachCell(const HiddenItemData& item, Call call) const {
        for (int i = 0; i < item.width; ++i)
            for (int j = 0; j < item.height; ++j) call(CellIndex(item.x + i, item.y + j));
    }

    void Members(MemberList& m) {
        m("Hash", Hash);
        m("BoardSize", BoardSize);
        m("Slots", Slots);
        m("HiddenItems", HiddenItems);
    }
};

struct FindHiddenItemsGameboardAsset {
    std::string name;
    int boardSize = 0;
    std::vector<FindHiddenItemsGameboardLayout> layouts;

    // Returns the first layout if none has this hash.
    const FindHiddenItemsGameboardLayout& GetLayoutByHash(const std::string& hash) const {
        const auto found = std::ranges::find(layouts, hash, &FindHiddenItemsGameboardLayout::Hash);
        return found == layouts.end() ? layouts.front() : *found;
    }
    void Members(MemberList& m) {
        m("name", name);
        m("boardSize", boardSize);
        m("layouts", layouts);
    }
};

// The boards of a run, one for each tier.
struct FindHiddenItemsCompositionAsset {
    std::vector<FindHiddenItemsGameboardAsset> gameboards;
    const Picture* obstacle = nullptr;  // the picture of a heap of dust

    const FindHiddenItemsGameboardAsset& GetGameboardAsset(int tierIndex) const {
        const auto index = std::size_t(tierIndex);
        return gameboards[index < gameboards.size() ? index : 0];
    }
    void Members(MemberList& m) {
        m("gameboards", gameboards);
        m("obstacle", obstacle);
    }
};

struct FindHiddenItemsCompositionDatabase {
    static constexpr auto path = "FindHiddenItemsCompositionDatabase";
    std::vector<FindHiddenItemsCompositionAsset> compositions;

    // Null if there are no boards for runs with this many tiers.
    const FindHiddenItemsCompositionAsset* GetCompositionForNumberOfTiers(int number) const {
        const auto found = std::ranges::find_if(compositions, [&](const auto& composition) {
            return int(composition.gameboards.size()) == number;
        });
        return found == compositions.end() ? nullptr : &*found;
    }
    void Members(MemberList& m) { m("compositions", compositions); }
};
