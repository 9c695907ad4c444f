// Shows a team wherever there is one to be seen: its sign, its name, and whatever else the template
// has a place for. What players have written is shown letter by letter.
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
    void ShowBanner(const std::string& bannerId) const;  // one that isn't known: as without any

private:
    Ref<Image> banner_;
    Ref<Node> noBanner_;
    Ref<Text> name_, description_, type_, requiredLevel_, memberCount_;
};
}  // namespace teams
