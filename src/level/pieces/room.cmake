game_module(LINKS board/view/goals boot/di boot/lifecycle cloud/sync engine/canvas engine/motion engine/node
                  foundation/console level/databases level/end level/session rewards/core ui/toolkit/languages ui/views/effects ui/views/elements)
