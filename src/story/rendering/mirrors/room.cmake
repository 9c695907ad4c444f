game_module(LINKS boot/di boot/lifecycle cloud/content diagnostics/tier engine/draw engine/node foundation/console
                  foundation/events foundation/fibers foundation/records foundation/text foundation/time
                  story/actions story/cameras story/rendering/looks)
