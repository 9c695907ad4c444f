game_module(LINKS engine/assets engine/canvas engine/text foundation/text foundation/time ui/languages ui/toolkit
                  ui/toolkit/elements ui/toolkit/widgets
            TESTS ui/views/widgets)
