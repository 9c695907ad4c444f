game_module(LINKS boot/di cloud/requests engine/canvas engine/draw engine/host engine/images engine/node engine/web
                  foundation/events foundation/fibers foundation/files foundation/random foundation/text
                  foundation/values support/dialogs support/talk ui/languages ui/toolkit/views ui/toolkit/widgets
                  ui/views/stack
            TESTS cloud/client)
