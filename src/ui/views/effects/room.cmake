game_module(LINKS engine/canvas engine/files engine/motion foundation/events foundation/fibers foundation/files
                  ui/languages
            TESTS ui/views/widgets)
