// The kinds of help that members can ask each other for. A module registers its kind in its
// constructor. Players can then choose it when they ask for help, and its requests appear in the
// chat. Requests of other kinds aren't shown.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"
#include "social/teams/ChatMessages.h"

#include <algorithm>
#include <functional>

namespace teams {
struct HelpKind {
    ChatMessageType type;
    std::string myEntry, otherEntry, selectButton;  // templates
    std::function<Routine(EnumeratorResult<bool> result)> request;
    std::function<Routine(std::string requestId, EnumeratorResult<bool> result)> sendHelp;
};

class HelpKinds {
public:
    void Register(HelpKind kind) { kinds_.push_back(std::move(kind)); }
    const std::vector<HelpKind>& GetAll() const { return kinds_; }
    const HelpKind* Find(ChatMessageType type) const {
        const auto found = std::ranges::find(kinds_, type, &HelpKind::type);
        return found == kinds_.end() ? nullptr : &*found;
    }

private:
    std::vector<HelpKind> kinds_;
};
}  // namespace teams
