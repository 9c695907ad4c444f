// The contents of the team window's tabs, except the chat and the inbox.
#pragma once
#include "MemberRow.h"
#include "TeamScreens.h"
#include "foundation/fibers/fiber.h"

class GrayableButton;
struct IInventoryManager;

namespace teams {
class TeamForm;

struct IInjectTeamWindow {
    virtual ~IInjectTeamWindow() = default;
    virtual void Inject(const TeamScreens& screens) = 0;
};

// For players whose level is too low: says at which level teams open.
class AboutTab : public Component, public IInjectTeamWindow {
public:
    void Members(MemberList& m) override;
    void Inject(const TeamScreens& screens) override;

private:
    Ref<Text> text_;
};

// The members, the best first. The owner can press one to remove them.
class OverviewTab : public Component, public IInjectTeamWindow {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Inject(const TeamScreens& screens) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Show();
    Routine ShowWhenAllowed();
    Routine Remove(TeamUser member);
    void OnMemberPressed(const TeamUser& member, const ListEntry& row);
    void HidePopup() const { popup_->SetActive(false); }

    Ref<TeamListWidget> list_;
    Ref<Text> memberCount_;
    Ref<Node> popup_;                       // "Remove", next to the pressed member
    const TeamScreens* screens_ = nullptr;  // null until Inject is called
    const TeamWindowServices* services_ = nullptr;
    std::shared_ptr<RowList<TeamUser>> rows_;
    std::optional<TeamUser> pressedMember_;
    std::vector<Connection> connections_;
    bool wasHidden_ = false;  // another tab was open in between
    Fiber refreshFiber_, showFiber_, aboutFiber_, removeFiber_;
};

// Teams that the player can join at once, and a button for finding others.
class JoinTab : public Component, public IInjectTeamWindow {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Inject(const TeamScreens& screens) override;

private:
    Routine Refresh();

    Ref<TeamListWidget> list_;
    const TeamScreens* screens_ = nullptr;  // null until Inject is called
    const TeamWindowServices* services_ = nullptr;
    std::shared_ptr<RowList<Team>> rows_;
    std::vector<Connection> connections_;
    Fiber refreshFiber_, viewFiber_, joinFiber_;
};

class TeamCreationTab : public Component, public IInjectTeamWindow {
public:
    void Members(MemberList& m) override;
    void Inject(const TeamScreens& screens) override;

private:
    void RefreshButton() const;
    Routine ChooseBanner();

    Ref<TeamForm> form_;
    Ref<GrayableButton> createButton_;
    const TeamScreens* screens_ = nullptr;  // null until Inject is called
    const TeamWindowServices* services_ = nullptr;
    std::vector<Connection> connections_;
    Fiber creationFiber_, bannerFiber_;
};
}  // namespace teams
