game_module(LINKS engine/canvas engine/files engine/panels engine/sound engine/web foundation/console
                  foundation/random foundation/threads
            PACKAGES sdl2
            TESTS story/media ui/views/effects)
