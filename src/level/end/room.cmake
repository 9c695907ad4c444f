game_module(LINKS boot/di economy/visuals engine/motion level/session rewards/core ui/toolkit/languages ui/views/effects
                  ui/views/elements)
