// Automatic replies of the support desk, for when nobody is there to answer.
#pragma once
#include "foundation/records/marks.h"
#include "foundation/records/members.h"

#include <string>
#include <vector>

struct DeskLines {
    static constexpr auto path = "Service/Desk";

    std::string Name;
    std::string Further;             // for players who have been further than they are now
    std::string WentBack;            // for players who have gone back to an older save
    std::string More, NoMore;        // for players who miss coins or stars: a save has more, or not
    std::vector<std::string> Other;  // for everybody else, one after another
    std::string Notice;              // notification of an answer
    // Texts that go with a gift, a reward or a save from a person at the desk.
    std::string Gift, Reward, Save;
    // Words by which messages about missing coins or stars are recognised, in all languages.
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
