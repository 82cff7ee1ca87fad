// Asks the user a question for the app, in a window on the desktop:
//     ask_user file TITLE FOLDER one|many ENDING...    prints the chosen paths, one a line
//     ask_user choice TITLE CURRENT OPTION...          prints the number of the chosen option
// Options are counted from 0. CURRENT is the number of the present choice. Nothing is printed if the user cancels.
#include <QApplication>
#include <QDialog>
#include <QFileDialog>
#include <QLabel>
#include <QPushButton>
#include <QVBoxLayout>
#include <cstdio>

static void AskForFiles(const QStringList& words)
{
    QStringList filters;
    for (const QString& ending : words.mid(5))
        filters += "*." + ending + " *." + ending.toUpper();
    QFileDialog dialog(nullptr, words[2], words[3], filters.isEmpty() ? "*" : "(" + filters.join(' ') + ")");
    dialog.setFileMode(words[4] == "many" ? QFileDialog::ExistingFiles : QFileDialog::ExistingFile);
    if (dialog.exec())
        for (const QString& file : dialog.selectedFiles())
            std::printf("%s\n", file.toUtf8().constData());
}

static void AskForChoice(const QStringList& words)
{
    const QStringList options = words.mid(4);
    QDialog window;
    QVBoxLayout rows(&window);
    QLabel title(words[2]);
    rows.addWidget(&title);
    for (int i = 0; i < options.size(); ++i) {
        auto* button = new QPushButton(options[i], &window);
        button->setDefault(i == words[3].toInt());
        QObject::connect(button, &QPushButton::clicked, [&window, i] { window.done(i + 1); });
        rows.addWidget(button);
    }
    if (const int chosen = window.exec())
        std::printf("%d\n", chosen - 1);
}

int main(int count, char** words)
{
    const QApplication app(count, words);
    const QStringList arguments = app.arguments();
    if (arguments.size() < 5)
        return 1;
    arguments[1] == "file" ? AskForFiles(arguments) : AskForChoice(arguments);
}
