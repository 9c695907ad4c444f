// What this room gives to a board: its settings.
#pragma once

void RegisterBoardBoosters();
