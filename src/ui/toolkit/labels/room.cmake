game_module(LINKS engine/assets engine/canvas engine/text foundation/text foundation/time ui/toolkit
                  ui/toolkit/elements ui/toolkit/languages ui/toolkit/widgets
            TESTS ui/views/widgets)
