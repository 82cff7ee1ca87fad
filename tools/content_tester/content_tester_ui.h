#pragma once
#include "shell/screens/screen_base.h"

namespace engine {
class DropDown;
class InputField;
class ScrollView;
class Toggle;
}

namespace ContentTest {

/// The content tester's screen. It lists all contents of the chosen type. A click on a content plays it. The screen has
/// a panel for publishing files, and another for clearing the storage's cache. A third panel shows what these two jobs
/// report while they run.
class ContentTesterUI final : public ScreenBase {
public:
    static void Report(std::string message);

    void OnOptionSelected(int chosen); // lists the contents of this type
    void PlayContent(std::string_view typedId);
    void PlayTyped();

    void ChooseFiles(); // opens the panel for publishing
    void SelectAll(bool isOn);
    void Magic(); // publishes the chosen files for the children
    void CloseMagic();
    void SaveToFile();

    void InitializeClearCacheUI(); // opens the panel for clearing the cache
    void SelectAllDirectories(bool isOn);
    void OnEnvironmentChange(int chosen);
    void OnClearButtonClick();

private:
    void OnStart() override;
    void ListTypes();
    void ListFiles();
    Toggle& AddToggle(Object& list, std::string_view label, bool isOn);
    void ShowReport();
    void TellMistakes();
    Routine PlayNewest(std::string typedId);

    Ref<Job> _lookingForNews;
    Ref<DropDown> _dropdown, _environment;
    Ref<InputField> _typedId;
    Ref<Object> _button, _buttonsParent, _noContents;
    Ref<Object> _toggleRow;
    Ref<Object> _magicStatusPanel, _magicRow, _magicRowParent;
    Ref<ScrollView> _reportScroll;
    Ref<Object> _magicUIPanel, _authored, _magicUIParent;
    Ref<Object> _cacheClearUIPanel, _directoryTogglesParent;

    std::vector<std::string> jsonFiles;
    std::vector<Ref<Toggle>> _magicUIToggles; // one for each of jsonFiles
    std::vector<Ref<Toggle>> _directoriesToggles;

    // Static, so that these values are kept while the screen is closed, for example while a content is played.
    static inline bool _showMagic = false;
    static inline bool _isBusy = false;
    static inline int _chosenType = 0;

    DESCRIBE(ContentTesterUI, ScreenBase, _dropdown, _environment, _typedId, _button, _buttonsParent, _noContents,
             _toggleRow, _magicStatusPanel, _magicRow, _magicRowParent, _reportScroll, _magicUIPanel, _authored,
             _magicUIParent, _cacheClearUIPanel, _directoryTogglesParent, OnOptionSelected, PlayTyped, ChooseFiles,
             SelectAll, Magic, CloseMagic, SaveToFile, InitializeClearCacheUI, SelectAllDirectories,
             OnEnvironmentChange, OnClearButtonClick)
};

}
