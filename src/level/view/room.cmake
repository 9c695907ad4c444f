game_module(LINKS board/view/goals boot/di boot/lifecycle engine/canvas engine/motion level/context level/session level/start level/widgets
                  story/locations story/widgets ui/toolkit ui/toolkit/languages ui/views/effects ui/views/elements ui/views/widgets
            TESTS economy/lives ui/views/animations ui/views/canvas)
