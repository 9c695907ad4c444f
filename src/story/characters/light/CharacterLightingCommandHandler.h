// Tries out how people are lit, for this run.
#pragma once

class Commands;

class CharacterLightingCommandHandler {
public:
    explicit CharacterLightingCommandHandler(Commands& commands);
};
