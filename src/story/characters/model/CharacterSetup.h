// A person as the tools for content know them: where the model comes from and how it moves by
// itself.
#pragma once
#include "engine/node/template_path.h"

struct CharacterSetup {
    TemplatePath character;          // with the sheet
    TemplatePath templateCharacter;  // of which it was made
    TemplatePath model;
    std::string defaultIdleAnimationToken = "idle";
    std::string defaultMoveAnimationToken = "walk_loop";

    void Members(MemberList& m);
};
