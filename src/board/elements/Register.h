// The systems that this room adds to a board.
#pragma once
#include "board/systems/BoardParts.h"

std::unique_ptr<ISystem> MakeCarpetAttackSystem(BoardParts& parts);
std::unique_ptr<ISystem> MakeSpreaderSystem(BoardParts& parts);
std::unique_ptr<ISystem> MakeCageSystem(BoardParts& parts);
std::unique_ptr<ISystem> MakeCherryCollectorSystem(BoardParts& parts);
std::unique_ptr<ISystem> MakeMirrorSystem(BoardParts& parts);
