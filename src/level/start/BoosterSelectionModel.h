// The boosters that the player has selected.
#pragma once
#include "foundation/events/event.h"

#include <set>
#include <string>

class BoosterSelectionModel {
public:
    Event<> BoosterSelected;  // even if it was already selected

    void Select(const std::string& id) {
        selected_.insert(id);
        BoosterSelected.Raise();
    }
    void Unselect(const std::string& id) { selected_.erase(id); }
    void ClearAll() { selected_.clear(); }
    bool IsSelected(const std::string& id) const { return selected_.contains(id); }
    const std::set<std::string>& Selected() const { return selected_; }

private:
    std::set<std::string> selected_;
};
