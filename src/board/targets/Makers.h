// What this room gives to a board: its classes by their names.
#pragma once

void RegisterBoardTargets();
