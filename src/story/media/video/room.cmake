game_module(LINKS boot/di boot/lifecycle cloud/content diagnostics/tier engine/assets engine/canvas engine/draw engine/files
                  engine/node engine/video foundation/console foundation/events foundation/fibers foundation/files
                  foundation/flows foundation/log foundation/records foundation/text story/actions story/media
                  ui/languages ui/views/stack
            TESTS tools/videos ui/views/animations ui/views/canvas ui/views/widgets ui/views/widgets/layout)
