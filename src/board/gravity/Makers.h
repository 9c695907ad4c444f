// What this room gives to a board: its classes by their names, and its systems.
#pragma once

void RegisterBoardGravity();
