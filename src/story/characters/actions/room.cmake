game_module(LINKS boot/di engine/draw engine/node foundation/fibers foundation/log foundation/records
                  foundation/time story/cameras story/characters/animation story/characters/model story/cutscenes
                  story/stage)
