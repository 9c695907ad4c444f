// Presses buttons at random, like a player who can't read, and runs random commands in between. The
// game must survive it. Prints each action as the command that repeats it.
#pragma once
#include "foundation/fibers/routine.h"
#include "foundation/random/random.h"

#include <string>

class Commands;
class Node;

class Monkey {
public:
    Monkey(Commands& commands, int seed) : commands_(commands), random_(seed) {}
    Routine Play(int deeds);

private:
    std::string ChooseAction();
    std::string PressRandomButton();

    Commands& commands_;
    SeededRandom random_;
};
