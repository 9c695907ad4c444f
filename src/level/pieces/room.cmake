game_module(LINKS board/view/goals boot/configuration boot/di boot/lifecycle engine/canvas engine/motion engine/node
                  foundation/console level/databases level/end level/session rewards/core ui/languages
                  ui/views/effects ui/views/elements)
