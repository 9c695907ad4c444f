game_module(LINKS boot/di engine/canvas engine/draw engine/models foundation/console minigames/frame
                  minigames/frame/view minigames/heap ui/languages ui/views/widgets/layout
            TESTS ui/views/animations ui/views/canvas)
