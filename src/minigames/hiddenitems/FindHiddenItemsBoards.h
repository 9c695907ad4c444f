// The boards of the attic, as the build writes them out of drawings: things under heaps of dust, in
// several layouts for each board.
//
// Boards are squares of up to 10 cells each way, and (0, 0) is the lower left one. Cell (x, y) is
// number x * size + y in every list.
#pragma once
#include "engine/draw/picture.h"
#include "foundation/records/members.h"

#include <algorithm>
#include <string>
#include <vector>

// Something that the town has missed.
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

// The same on a board. Whether it is found, the covers tell.
struct HiddenItemData : HiddenItemAsset {
    int x = 0, y = 0;  // its cell at the lower left

    // "32vase": slots know it by this.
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
    std::string Hash;  // another one when the layout is another one
    int BoardSize = 0;
    std::vector<std::string> Slots;  // for each cell the thing that lies there, or nothing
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

    // The first one when none has it.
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

// A board for each tier of a run.
struct FindHiddenItemsCompositionAsset {
    std::vector<FindHiddenItemsGameboardAsset> gameboards;
    const Picture* obstacle = nullptr;  // lies over each cell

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

    // None: there are no runs with so many tiers.
    const FindHiddenItemsCompositionAsset* GetCompositionForNumberOfTiers(int number) const {
        const auto found = std::ranges::find_if(compositions, [&](const auto& composition) {
            return int(composition.gameboards.size()) == number;
        });
        return found == compositions.end() ? nullptr : &*found;
    }
    void Members(MemberList& m) { m("compositions", compositions); }
};
