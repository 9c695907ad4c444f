game_module(LINKS board/boosters board/combos board/gravity board/hints board/physics board/spawning
                  foundation/files)
