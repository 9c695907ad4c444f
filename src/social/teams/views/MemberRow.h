// A member in a list: face, name, level and place. The best three have thimbles of brass, silver
// and copper.
#pragma once
#include "foundation/values/colour.h"
#include "social/teams/Team.h"
#include "social/teams/lists/RowList.h"

class Image;
class PersonRow;
class Text;

namespace teams {
class MemberRow : public Component {
public:
    void Members(MemberList& m) override;
    void Show(const TeamUser& member, int place, bool isMine) const;

private:
    Ref<PersonRow> person_;
    Ref<Text> level_, rank_;
    Ref<Node> leaderBadge_;
    Ref<Image> thimble_, background_;
    std::vector<Colour> thimbleColours_;
    Colour ownColour_;
};

// A list in which the player's own row stands out.
std::shared_ptr<RowList<TeamUser>> MemberRows(TeamListWidget& list, std::string myProfileId);
std::shared_ptr<RowList<Team>> TeamRows(TeamListWidget& list, std::string path);
}  // namespace teams
