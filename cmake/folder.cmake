# folder(engine/scene USES engine/time LIBRARIES SDL2)
#
# Makes src/engine/scene a target of its own. Its files can include from their own folder and from those that
# it uses, with what these use; any other include does not build. For that, each target sees a folder of links
# in place of src/. Targets are object libraries: from an archive the linker would drop the classes that only
# templates name. A folder of a higher layer cannot be used; tests may include anything.
function(folder path)
  cmake_parse_arguments(folder "" "" "USES;LIBRARIES" ${ARGN})
  string(REPLACE / - target ${path})
  string(REGEX MATCH "^[^/]+" layer ${path})
  foreach(used ${folder_USES})
    refuse_upward_use(${path} ${used})
  endforeach()

  file(GLOB sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/${path}/*.cpp)
  list(FILTER sources EXCLUDE REGEX "_test\\.cpp$")
  tests_of(${layer} ${CMAKE_SOURCE_DIR}/src/${path}/*_test.cpp)

  set_property(GLOBAL APPEND PROPERTY named_folders ${path})
  set(view ${CMAKE_BINARY_DIR}/include/${target})
  cmake_path(GET path PARENT_PATH parent)
  file(MAKE_DIRECTORY ${view}/${parent})
  file(CREATE_LINK ${CMAKE_SOURCE_DIR}/src/${path} ${view}/${path} SYMBOLIC)

  list(TRANSFORM folder_USES REPLACE / -)
  if(NOT sources)  # only headers
    add_library(${target} INTERFACE)
    target_include_directories(${target} INTERFACE ${view})
    target_link_libraries(${target} INTERFACE ${folder_USES})
    return()
  endif()
  add_library(${target} OBJECT ${sources})
  target_include_directories(${target} PUBLIC ${view})
  target_link_libraries(${target} PUBLIC ${folder_USES} PRIVATE ${folder_LIBRARIES})
  set_property(GLOBAL APPEND PROPERTY folders ${target})
  use_precompiled_headers(${target} ${path})
endfunction()

# Adds these tests to the test program. Those of a whole layer are compiled together: they use much the same of the
# app, and the compiler takes longer over that than over them.
function(tests_of layer)
  file(GLOB tests CONFIGURE_DEPENDS ${ARGN})
  if(NOT tests)
    return()
  endif()
  if(NOT TARGET ${layer}-tests)
    add_library(${layer}-tests OBJECT)
    set_target_properties(${layer}-tests PROPERTIES UNITY_BUILD_BATCH_SIZE 8)
    target_link_libraries(${layer}-tests PRIVATE testing)
    target_precompile_headers(${layer}-tests REUSE_FROM testing)
    set_property(GLOBAL APPEND PROPERTY layer_tests ${layer}-tests)
  endif()
  target_sources(${layer}-tests PRIVATE ${tests})
endfunction()

function(refuse_upward_use path used)
  string(REGEX MATCH "^[^/]+" own_layer ${path})
  string(REGEX MATCH "^[^/]+" used_layer ${used})
  list(FIND layers ${own_layer} own_height)
  list(FIND layers ${used_layer} used_height)
  if(used_height GREATER own_height OR used_height EQUAL -1)
    message(FATAL_ERROR "${path} cannot use ${used}: ${used_layer} is no layer below ${own_layer}.")
  endif()
endfunction()

# Without its line in a CMakeLists.txt, a new folder would not be built, and its tests would not be run.
function(refuse_forgotten_folders)
  get_property(named GLOBAL PROPERTY named_folders)
  foreach(layer ${layers})
    if(layer STREQUAL engine)  # has modules, which are targets of another kind
      continue()
    endif()
    file(GLOB_RECURSE sources RELATIVE ${CMAKE_SOURCE_DIR}/src CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/${layer}/*.cpp)
    list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
    foreach(source ${sources})
      cmake_path(GET source PARENT_PATH path)
      if(NOT path IN_LIST named)
        message(FATAL_ERROR "${source} is not built: src/${layer}/CMakeLists.txt has no line folder(${path} USES ...).")
      endif()
    endforeach()
  endforeach()
endfunction()
