// Finds teams by a part of their name.
#pragma once
#include "TeamScreen.h"

class GenericInputFieldsForm;
class GrayableButton;

namespace teams {
class SearchView : public TeamScreen {
public:
    void Members(MemberList& m) override;
    void OnFirstRun() override;

    std::string TypedText() const;
    TeamListWidget& Results() const { return *list_; }
    void ShowSearching() const;
    void ShowSearchResults(const std::string& whyEmpty) const;

private:
    bool CanSearch() const;
    void Refresh() const;

    Ref<GenericInputFieldsForm> form_;
    Ref<GrayableButton> searchButton_;
    Ref<Node> hint_, results_;  // hint_ says what to do until the player has searched
    Ref<TeamListWidget> list_;
    std::vector<Connection> connections_;
};
}  // namespace teams
