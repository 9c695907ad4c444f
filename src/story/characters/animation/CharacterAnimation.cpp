/*
 * Lists the clips an animation uses and names its fields for records.
 */
#include "CharacterAnimation.h"

std::vector<std::string> CharacterAnimation::AllClipNames() const {
    std::vector<std::string> names;
    // Skipped names leave no gap: an animation with only a main clip gives a list of one.
    for (const std::string* const name : {&MainClipName, &InClipName, &OutClipName})
        if (!name->empty()) names.push_back(*name);
    return names;
}

void CharacterAnimation::Members(MemberList& m) {
    m("animationName", AnimationName);
    m("mainClipName", MainClipName);
    m("inClipName", InClipName);
    m("outClipName", OutClipName);
    m("isFaceLayer", IsFaceLayer);
    m("mainClipIsLooping", MainClipIsLooping);
}
