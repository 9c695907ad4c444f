// Console commands that change the light on people, for this run only.
#pragma once

class Commands;

class CharacterLightingCommandHandler {
public:
    explicit CharacterLightingCommandHandler(Commands& commands);
};
