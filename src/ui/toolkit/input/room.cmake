game_module(LINKS engine/assets engine/canvas engine/input engine/motion foundation/fibers foundation/records
                  ui/languages ui/toolkit ui/toolkit/elements ui/toolkit/labels ui/toolkit/widgets
            TESTS ui/views/widgets)
