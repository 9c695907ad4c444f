game_module(LINKS board/boosters board/elements board/goals board/gravity board/level board/matching
                  board/puzzles)
