// A person's settings for content tools: where the model comes from, and the default animations.
#pragma once
#include "engine/node/template_path.h"

struct CharacterSetup {
    TemplatePath character;          // has the person's configuration
    TemplatePath templateCharacter;  // on which the person is based
    TemplatePath model;
    std::string defaultIdleAnimationToken = "idle";
    std::string defaultMoveAnimationToken = "walk_loop";

    void Members(MemberList& m);
};
