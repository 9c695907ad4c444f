game_module(LINKS boot/di cloud/prerequisites engine/assets engine/draw engine/host engine/input foundation/fibers foundation/text
                  foundation/time support/dialogs support/pictures support/talk ui/languages ui/toolkit/forms ui/toolkit/input
                  ui/toolkit/labels ui/toolkit/lists ui/toolkit/views ui/toolkit/widgets ui/views/stack)
