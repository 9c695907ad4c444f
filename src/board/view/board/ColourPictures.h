// A picture for each colour of pieces. Components add these to their own members.
#pragma once
#include "board/model/MatchColors.h"
#include "foundation/records/members.h"

struct Picture;

struct ColourPictures {
    const Picture *red = nullptr, *green = nullptr, *blue = nullptr, *yellow = nullptr,
                  *pink = nullptr;

    void Members(MemberList& m);
    const Picture* Find(MatchColors colour) const;  // null for several colours or none
};
