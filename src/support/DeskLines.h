// What is answered at the service's desk when nobody sits there.
#pragma once
#include "foundation/records/marks.h"
#include "foundation/records/members.h"

#include <string>
#include <vector>

struct DeskLines {
    static constexpr auto path = "Service/Desk";

    std::string Name;
    std::string Further;             // to those who have been further than they are now
    std::string WentBack;            // to those who may want to have undone what they have taken
    std::string More, NoMore;        // to those who miss coins or stars: whether a save has more
    std::vector<std::string> Other;  // to everybody else, one after the other
    std::string Notice;              // to players who are elsewhere
    // What a person at the desk sends along with …
    std::string Gift, Reward, Save;
    // Words in letters of those who miss coins or stars, in all languages.
    std::vector<std::string> Coins, Stars, Missing;

    void Members(MemberList& m) {
        m("name", Name, Mark::SourceText);
        m("further", Further, Mark::SourceText);
        m("wentBack", WentBack, Mark::SourceText);
        m("more", More, Mark::SourceText);
        m("noMore", NoMore, Mark::SourceText);
        m("other", Other, Mark::SourceText);
        m("notice", Notice, Mark::SourceText);
        m("gift", Gift, Mark::SourceText);
        m("reward", Reward, Mark::SourceText);
        m("save", Save, Mark::SourceText);
        m("coins", Coins);
        m("stars", Stars);
        m("missing", Missing);
    }
};
