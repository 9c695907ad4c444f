// What this room gives to a board: the records of the level document by their ids.
#pragma once

void RegisterBoardLevel();
