// The rows of a list. A row is kept as long as its item is in the list, even if its place changes,
// so nothing flickers when the list is refreshed.
//
//   RowList<TeamUser> members(list, [](const TeamUser&) { return "TeamMainAssets/…/MemberEntry"; },
//                             [](Node& row, const TeamUser& member, int place) { … });
#pragma once
#include "ListEntry.h"
#include "TeamListWidget.h"
#include "engine/assets/asset_loader.h"
#include "engine/node/node.h"

#include <algorithm>

namespace teams {
template <class T> class RowList {
public:
    // Returns the template for an item's row. If it's empty, the item is left out.
    using TemplateOf = std::function<std::string(const T& item)>;
    using Update = std::function<void(Node& row, const T& item, int place)>;

    RowList(TeamListWidget& list, TemplateOf templateOf, Update update)
        : list_(list), templateOf_(std::move(templateOf)), update_(std::move(update)) {}

    // Keeps the rows of items that are already in the list.
    void Apply(const std::vector<T>& items) {
        std::vector<Entry> entries;
        for (const T& item : items)
            if (Entry entry = ReuseOrCreateRow(item); entry.row)
                entries.push_back(std::move(entry));
        for (const Entry& gone : entries_)
            if (gone.row) gone.row->Owner().Destroy();
        entries_ = std::move(entries);
        for (std::size_t place = 0; place < entries_.size(); ++place) {
            Node& row = entries_[place].row->Owner();
            row.SetIndex(int(place));
            row.name = std::to_string(place);  // for scripts: "Input.Press 0"
            update_(row, entries_[place].item, int(place));
        }
    }

    bool IsEmpty() const { return entries_.empty(); }
    const T* ItemOf(const ListEntry& row) const {
        const auto found = std::ranges::find_if(
            entries_, [&](const Entry& entry) { return entry.row && entry.row.Get() == &row; });
        return found == entries_.end() ? nullptr : &found->item;
    }

    template <class Test> ListEntry* FindRow(const Test& test) const {
        const auto found = std::ranges::find_if(
            entries_, [&](const Entry& entry) { return entry.row && test(entry.item); });
        return found == entries_.end() ? nullptr : found->row.Get();
    }

    Event<const T&, ListEntry&> EntryPressed;
    Event<const T&, ListEntry&> ButtonPressed;  // the button that a row may have

private:
    struct Entry {
        T item;
        Ref<ListEntry> row;
        Connection pressed, buttonPressed;
    };

    Entry ReuseOrCreateRow(const T& item) {
        const auto known = std::ranges::find_if(
            entries_, [&](const Entry& entry) { return entry.row && entry.item == item; });
        if (known != entries_.end()) {
            Entry entry = std::move(*known);
            known->row = {};
            entry.item = item;
            return entry;
        }
        const std::string path = templateOf_(item);
        if (path.empty()) return {item, {}, {}, {}};
        ListEntry& row = Assets::Create<ListEntry>(path, list_.Rows());
        return {item, row,
                row.EntryPressed.Connect([this, &row] { RaiseForRow(row, EntryPressed); }),
                row.ButtonPressed.Connect([this, &row] { RaiseForRow(row, ButtonPressed); })};
    }

    void RaiseForRow(ListEntry& row, const Event<const T&, ListEntry&>& event) const {
        if (const T* const item = ItemOf(row)) event.Raise(T(*item), row);
    }

    TeamListWidget& list_;
    const TemplateOf templateOf_;
    const Update update_;
    std::vector<Entry> entries_;
};
}  // namespace teams
