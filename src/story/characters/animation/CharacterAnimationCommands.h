/*
 * Declares the console command that plays a person's animation. It keeps references to the console
 * and the controller, so both must outlive it.
 */
#pragma once
#include "CharacterAnimation.h"
#include "foundation/fibers/routine.h"

#include <optional>

class Commands;
struct ICharacterAnimationController;

class CharacterAnimationCommands {
public:
    CharacterAnimationCommands(Commands& commands,
                               ICharacterAnimationController& animationController);

private:
    Routine Play(std::string id, std::string animation,
                 std::optional<CharacterAnimationLayer> layer);

    Commands& commands_;
    ICharacterAnimationController& animationController_;
};
