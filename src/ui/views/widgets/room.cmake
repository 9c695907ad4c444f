game_module(LINKS boot/lifecycle economy/grants engine/canvas engine/host engine/motion foundation/files
                  ui/languages ui/views/widgets/layout
            TESTS ui/views/animations ui/views/canvas)
