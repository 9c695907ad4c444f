// Shows a team on any screen: its banner, its name, and whatever else the template has a place for.
// Markup in texts written by players has no effect.
#pragma once
#include "engine/node/component.h"
#include "foundation/records/members.h"

class Image;
class Node;
class Text;

namespace teams {
class Team;

class TeamInfoWidget : public Component {
public:
    void Members(MemberList& m) override;
    void Show(const Team& team) const;
    void ShowBanner(const std::string& bannerId) const;  // an unknown id counts as no banner

private:
    Ref<Image> banner_;
    Ref<Node> noBanner_;
    Ref<Text> name_, description_, type_, requiredLevel_, memberCount_;
};
}  // namespace teams
