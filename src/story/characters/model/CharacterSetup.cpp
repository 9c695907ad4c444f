#include "CharacterSetup.h"

void CharacterSetup::Members(MemberList& m) {
    m("character", character);
    m("templateCharacter", templateCharacter);
    m("model", model);
    m("defaultIdleAnimationToken", defaultIdleAnimationToken);
    m("defaultMoveAnimationToken", defaultMoveAnimationToken);
}
